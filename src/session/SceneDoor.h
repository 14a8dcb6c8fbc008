#pragma once
/// A way from one scene to another, for buttons: {"target": "Door", "call": "Enter"}.

#include "engine/scene/GameObject.h"

namespace harvale {

class SceneDoor : public Component {
    HARVALE_COMPONENT(SceneDoor)
public:
    std::string scene = "GameScene";
    /// Behind the loading page, where there is one.
    void Enter();

protected:
    /// Whoever came here behind the loading page can see the place now.
    void OnStart() override;
};

}  // namespace harvale
