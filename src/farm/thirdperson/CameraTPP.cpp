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
constexpr float spaceBeforeWall = 0.5F;  // roofs stick out from their walls
constexpr float nearlyThere = 0.3F;

/// All layers but those of the ground, of fields and marks, and of pets.
const LayerMask& Walls() {
    static const LayerMask walls = LayerMask::AllBut({"Ground", "Farm", "Farmer"});
    return walls;
}

}  // namespace

void CameraTPP::OnEnable() {
    cameraOffSet = defaultCameraOffSet;
    transform().SetPosition(Behind());
    transform().SetPosition(PlaceBefore(WallBehind()));
    transform().LookAt(avatarTransform->Child(1)->transform.Position());
}

Vec3 CameraTPP::Behind() const {
    const Transform& farmer = avatarTransform->transform;
    return farmer.Position() + farmer.Rotation() * cameraOffSet;
}

void CameraTPP::EaseTo(Vec3 place) {
    const float share = 1 - std::pow(1 - Clamp01(smoothFactor), Clock::Get().FrameSeconds() * 60);
    transform().SetPosition(Lerp(transform().Position(), place, share));
}

void CameraTPP::OnLateFrame() {
    const float turn = AvatarJoystick::exists() ? AvatarJoystick::instance()->turnDirection.y : 0;
    cameraOffSet.y = std::clamp(cameraOffSet.y - turn * riseOfPixel, cameraOffSetYmin, cameraOffSetYmax);
    Follow();
    transform().LookAt(avatarTransform->Child(1)->transform.Position());
}

/// Horizontal distance to a wall behind the farmer. Measured from his chest: weeds at his feet hide nothing of him.
std::optional<float> CameraTPP::WallBehind() const {
    const Vec3 chest = Chest(), way = Behind() - chest;
    const std::optional<RayHit> wall = Physics::Linecast(chest, Behind(), Walls());
    if (!wall) return std::nullopt;
    const float levelShare = glm::length(Vec2(way.x, way.z)) / glm::length(way);  // horizontal share, as the line rises
    return wall->distance * levelShare;
}

Vec3 CameraTPP::PlaceBefore(std::optional<float> wall) const {
    if (!wall) return Behind();
    const Vec3 above{Chest().x, transform().Position().y, Chest().z};
    return MoveTowards(above, Behind(), std::clamp(*wall - spaceBeforeWall, 1.0F, 10.0F));
}

/// Follows the farmer at once. Only glides when a wall makes the camera come closer, and back again.
void CameraTPP::Follow() {
    const std::optional<float> wall = WallBehind();
    const Vec3 place = PlaceBefore(wall);
    isHeldBack = wall || (isHeldBack && glm::distance(transform().Position(), place) > nearlyThere);
    isHeldBack ? EaseTo(place) : transform().SetPosition(place);
}

}  // namespace harvale
