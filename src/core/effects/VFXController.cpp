#include "core/effects/VFXController.h"

#include <numbers>

#include "engine/base/Clock.h"
#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(VFXController, Component, (PlayScaleShake), shakeSize, shakeSeconds,
                                      shakesPerSecond)

namespace {

/// Gives an object its size back, also when the shake is cut off.
struct SizeKeeper {
    Ref<GameObject> object;
    Vec3 size = object->transform.LocalScale();
    ~SizeKeeper() {
        if (object) object->transform.SetLocalScale(size);
    }
};

}  // namespace

void VFXController::PlayScaleShake() {
    // Stops the old shake first, which restores the object's size: the new one starts from that.
    StopRoutine(shaking);
    shaking = StartRoutine(ScaleShake());
}

Routine VFXController::ScaleShake() {
    const SizeKeeper keeper{object()};
    for (float time = 0; time < shakeSeconds; time += Clock::Get().FrameSeconds()) {
        const float swing = std::sin(time * shakesPerSecond * 2 * std::numbers::pi_v<float>);
        transform().SetLocalScale(keeper.size * (1 + shakeSize * swing * (1 - time / shakeSeconds)));
        co_await NextFrame();
    }
}

}  // namespace harvale
