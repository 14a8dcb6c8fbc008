#pragma once
/// Turns the screen to portrait when its scene opens.

#include "engine/scene/Component.h"

namespace harvale {

class MenuController : public Component {
    HARVALE_COMPONENT(MenuController)
public:
    void InitializeGame();

protected:
    void OnCreate() override { InitializeGame(); }
};

}  // namespace harvale
