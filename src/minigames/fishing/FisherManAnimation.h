#pragma once
/// Moves the fisherman, and the rod in his hands along with him.

#include <string>

#include "engine/scene/Singletons.h"
#include "engine/world/Animator.h"

namespace harvale {

struct FisherManAnimConst {
    static constexpr const char* FISHING_IDLE = "Fishing_idle";
    static constexpr const char* FISHING_THROW = "Fishing_hook_threw";
    static constexpr const char* FISHING_PULL = "Fishing_hook_pull";
    static constexpr const char* FISHING_AFTER_IDLE = "Fishing_idle";
};

class FisherManAnimation : public SingletonMono<FisherManAnimation> {
    HARVALE_COMPONENT(FisherManAnimation)
public:
    void playAnimation(std::string state);
    void ChangeAnimator(std::string trigger);
    /// Calls `playAnimation`; does nothing in a scene without a fisherman.
    static void Play(const char* state);

protected:
    void OnStart() override;

private:
    Ref<Animator> animator, rod;
};

}  // namespace harvale
