#pragma once
/// Lets coloured paper fall to celebrate, such as a new level, for half a minute or until it is hidden.

#include "engine/scene/GameObject.h"

namespace harvale {

class Confetti : public Component {
    HARVALE_COMPONENT(Confetti)
protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Routine StartPaperFallingAnimation();
    void SpawnPaper();

    double secondsUntilFirst = 0;
    double maxPaperAnimationTime = 30;  // seconds
    std::vector<std::string> paperStyles;
};

}  // namespace harvale
