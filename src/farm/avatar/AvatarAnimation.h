#pragma once
/// Moves the farmer's body: he walks as soon as his object moves, and plays chores and gestures by name.

#include <string>

#include "engine/world/Animator.h"

namespace harvale {

class AvatarTask;

class AvatarAnimation : public Component {
    HARVALE_COMPONENT(AvatarAnimation)
public:
    /// Plays something of `AvatarAnimConst` and returns to walking or standing.
    void ChangeAnimator(const std::string& animName);
    /// Goes into a state of the animator at once and stays there.
    void playAnimation(const std::string& animation);

protected:
    void OnCreate() override;
    void OnFixedStep() override;

private:
    float moveSpeed = 1;  ///< the pace at which he swings his arms and legs fully
    float animSpeed = 0;
    Vec3 lastPosition{0};
    double movedAt = 0;  // in game seconds
    Ref<Animator> animator;
    Ref<AvatarTask> avatarTask;
};

}  // namespace harvale
