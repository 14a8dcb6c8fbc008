#include "farm/thirdperson/CameraTPP.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/world/Physics.h"
#include "farm/thirdperson/AvatarJoystick.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CameraTPP, Component, avatarTransform, defaultCameraOffSet, cameraOffSetYmin, cameraOffSetYmax,
                         smoothFactor)

namespace {

constexpr float riseOfPixel = 0.05F;

/// Neither the land nor the farmer and his pet stand in the way.
const LayerMask& Walls() {
    static const LayerMask walls = LayerMask::AllBut({"Ground", "Farm", "Farmer"});
    return walls;
}

}  // namespace

void CameraTPP::OnEnable() {
    cameraOffSet = defaultCameraOffSet;
    side = FreeSide();
    StartRoutine(GlideIn());
}

Vec3 CameraTPP::Behind(float aside) const {
    const Transform& farmer = avatarTransform->transform;
    return farmer.Position() + farmer.Rotation() * EulerRotation({0, aside, 0}) * cameraOffSet;
}

/// Beside a house the view goes round the farmer: from close above him only his hat would be seen.
float CameraTPP::FreeSide() const {
    for (const float degrees : {0, 45, -45, 90, -90}) {
        if (!Physics::Linecast(avatarTransform->transform.Position(), Behind(degrees), Walls())) return degrees;
    }
    return 0;
}

float CameraTPP::Share() const {
    return 1 - std::pow(1 - Clamp01(smoothFactor), Clock::Get().FrameSeconds() * 60);
}

void CameraTPP::EaseTo(Vec3 place) {
    transform().SetPosition(Lerp(transform().Position(), place, Share()));
}

Routine CameraTPP::GlideIn() {
    isSetupRunning = true;
    while (glm::distance(transform().Position(), Behind(side)) >= 1) {
        EaseTo(Behind(side));
        transform().LookAt(avatarTransform->Child(1)->transform.Position());
        co_await NextFrame();
    }
    isSetupRunning = false;
}

void CameraTPP::OnLateFrame() {
    if (isSetupRunning) return;
    const float turn = AvatarJoystick::exists() ? AvatarJoystick::instance()->turnDirection.y : 0;
    cameraOffSet.y = std::clamp(cameraOffSet.y - turn * riseOfPixel, cameraOffSetYmin, cameraOffSetYmax);
    Follow();
    transform().LookAt(avatarTransform->Child(1)->transform.Position());
}

void CameraTPP::Follow() {
    side = Lerp(side, FreeSide(), Share());
    const Vec3 wanted = Behind(side), farmer = avatarTransform->transform.Position();
    const std::optional<RayHit> wall = Physics::Linecast(farmer, wanted, Walls());
    if (!wall) return transform().SetPosition(wanted);
    const Vec3 above{farmer.x, transform().Position().y, farmer.z};
    EaseTo(MoveTowards(above, wanted, std::clamp(wall->distance, 1.0F, 10.0F)));
}

}  // namespace harvale
