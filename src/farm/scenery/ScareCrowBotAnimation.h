#pragma once
/// The scarecrow robot: every now and then it rolls to another place on the farm.

#include "engine/world/NavigationAgent.h"

namespace harvale {

class ScareCrowBotAnimation : public Component {
    HARVALE_COMPONENT(ScareCrowBotAnimation)
protected:
    void OnStart() override { agent = GetComponent<NavigationAgent>(); }
    void OnFrame() override;

private:
    float wanderTimer = 12;  ///< seconds from one departure to the next
    float wheelSpeed = 200;  ///< degrees a second while it rolls
    Ref<GameObject> wheel;
    Ref<NavigationAgent> agent;
    float timer = 0;
};

}  // namespace harvale
