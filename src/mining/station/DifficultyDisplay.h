#pragma once
/// A label with the network's present difficulty. A tap opens the web page about it.

#include "engine/ui/Graphic.h"

namespace harvale {

class DifficultyDisplay : public Component {
    HARVALE_COMPONENT(DifficultyDisplay)
protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    Needed<Text> difficultyText;
};

}  // namespace harvale
