#pragma once
/// Walks the farmer where the player steers him, but not through houses and lakes. While he has a chore, he can't be
/// steered.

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
