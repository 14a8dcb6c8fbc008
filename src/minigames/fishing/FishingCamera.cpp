#include "minigames/fishing/FishingCamera.h"

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FishingCamera, Component, target, smoothSpeed, offset, ClampX, clampY, cameraDisabled)

void FishingCamera::OnStart() {
    transform().SetPosition(DesiredPosition());
}

/// Follows the hook in every frame: in fixed steps, the shore behind the water would tremble. While the hook hangs at
/// the rod, the bounds hold the camera still.
void FishingCamera::OnLateFrame() {
    if (cameraDisabled) return;
    const float steps = Clock::Get().FrameSeconds() / float(Clock::fixedStep);
    const float share = 1 - std::pow(1 - Clamp01(smoothSpeed), steps);
    transform().SetPosition(Lerp(transform().Position(), DesiredPosition(), share));
}

Vec3 FishingCamera::DesiredPosition() const {
    const Vec3 place = target->transform.Position();
    return Vec3(std::clamp(place.x, ClampX.y, ClampX.x), std::clamp(place.y, clampY.y, clampY.x), place.z) + offset;
}

Routine FishingCamera::cameraDisabledDelay() {
    co_await Seconds(0.3);
    cameraDisabled = true;
}

}  // namespace harvale
