#pragma once

#include "engine/ui/Graphic.h"
/// A label with the network's present difficulty. A tap on it opens the page about that.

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
