#pragma once
/// The sound of the farmer's steps. His animation calls `FootOnGrass` at each step, also while he only stands.

#include "engine/scene/GameObject.h"

namespace harvale {

class AvatarWalk : public Component {
    HARVALE_COMPONENT(AvatarWalk)
public:
    void FootOnGrass();

protected:
    void OnStart() override { lastStep = transform().Position(); }

private:
    Vec3 lastStep{0};
};

}  // namespace harvale
