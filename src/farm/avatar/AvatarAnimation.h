#pragma once
/// Animates the farmer: he walks whenever his object moves, and plays chores and gestures by name.

#include <string>

#include "engine/world/Animator.h"

namespace harvale {

class AvatarTask;

class AvatarAnimation : public Component {
    HARVALE_COMPONENT(AvatarAnimation)
public:
    /// Plays an animation of `AvatarAnimConst` once, then returns to walking or standing.
    void ChangeAnimator(const std::string& animName);
    /// Switches the animator to this state at once, and stays there.
    void playAnimation(const std::string& animation);

protected:
    void OnCreate() override;
    void OnFixedStep() override;

private:
    float moveSpeed = 1;  ///< the `animSpeed` at which the walk shows fully
    float animSpeed = 0;
    Vec3 lastPosition{0};
    double movedAt = 0;  // in game seconds
    Ref<Animator> animator;
    Ref<AvatarTask> avatarTask;
};

}  // namespace harvale
