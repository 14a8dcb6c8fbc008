#pragma once
/// Takes the farmer where the player steers him, round houses and lakes. His chores go first.

#include "engine/scene/GameObject.h"

namespace harvale {

class AvatarSteering : public Component {
    HARVALE_COMPONENT(AvatarSteering)
protected:
    void OnFrame() override;

private:
    void Walk(Vec3 way);

    float speed = 5;  ///< units a second
};

}  // namespace harvale
