/*
 * Moves the drone frame by frame according to droneStatus: home when idle, nowhere when paused,
 * and from hole to hole when moving. SetupDronePathPoints has to run before StartSeed, or there is
 * no path to follow. SeedingGameManager steers the status, the speed and the beam, while
 * SG_UiHandler pauses and resumes the flight.
 */
#include "minigames/seeding/SeedingGameDrone.h"

#include "core/SeedingAudioManager.h"
#include "engine/base/Clock.h"
#include "engine/world/MeshView.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SeedingGameDrone, Component, movingSpeed, stoppingSpeed, body, laser, laserMaxLength,
                         droneStatus, targetPosIndex)

namespace {

constexpr float closeEnough = 0.1F;
constexpr float degreesPerSecond = 360;

}  // namespace

void SeedingGameDrone::OnStart() {
    idlePos = transform().Position();
    // Removes the drone's shadow, which would fall beside the place where seeds land. A spot below the drone marks it.
    for (const Ref<MeshView>& part : body->object().GetComponentsInChildren<MeshView>()) part->castsShadow = false;
}

// --- Flying ----------------------------------------------------------------------------------------------------------

void SeedingGameDrone::SetupDronePathPoints(const GameObject& holePoints) {
    dronePathPoints.clear();
    for (const GameObject* hole : holePoints.children()) dronePathPoints.push_back(hole->transform.Position());
}

void SeedingGameDrone::StartSeed() {
    if (!dronePathPoints.empty()) AimAt(0);
    droneStatus = DroneStatus::MOVING;
}

void SeedingGameDrone::AimAt(int pointIndex) {
    targetPosIndex = pointIndex;
    targetPosition = dronePathPoints[size_t(pointIndex)];
    // Keeps the drone's own height, so it flies level and the distance to the target can shrink to
    // zero above a hole on lower ground.
    targetPosition.y = transform().Position().y;
}

void SeedingGameDrone::OnFrame() {
    if (droneStatus == DroneStatus::IDLE) return FlyTo(idlePos, stoppingSpeed);
    if (droneStatus == DroneStatus::PAUSED || dronePathPoints.empty()) return;
    // Arriving only picks the next target; the flight goes on in the next frame. With 12 points,
    // index 11 is followed by (11 + 1) % 12 = 0.
    if (glm::distance(transform().Position(), targetPosition) < closeEnough)
        AimAt((targetPosIndex + 1) % int(dronePathPoints.size()));
    else
        FlyTo(targetPosition, movingSpeed);
}

void SeedingGameDrone::FlyTo(Vec3 place, float speed) {
    const float passed = Clock::Get().FrameSeconds();
    const Vec3 way = place - transform().Position();
    // Also keeps LookRotation from getting a way of almost no length, which has no useful
    // direction.
    if (glm::length(way) < closeEnough) return;
    transform().SetPosition(MoveTowards(transform().Position(), place, speed * passed));
    transform().SetRotation(RotateTowards(transform().Rotation(), LookRotation(way), degreesPerSecond * passed));
}

void SeedingGameDrone::SpeedUpByVal(float speed) {
    // Has to be undone by SpeedDownByVal with the same value, or the speed drifts for later
    // rounds: 4 + 3 - 3 is 4 again.
    movingSpeed += speed;
    body->SetTrigger("Rush");
    SeedingAudioManager::instance()->Play(SeedingAudioManager::SEEDING_SPEED_UP);
}

void SeedingGameDrone::SpeedDownByVal(float speed) {
    movingSpeed -= speed;
    body->SetTrigger("Hover");
    SeedingAudioManager::instance()->Play(SeedingAudioManager::SEEDING_SLOW_DOWN);
}

// --- The beam --------------------------------------------------------------------------------------------------------

void SeedingGameDrone::ActivateLaser() {
    laser->object().SetActive(true);
    laser->SetPoint(1, {0, laserMaxLength, 0});
    SeedingAudioManager::instance()->Play(SeedingAudioManager::SEEDING_LASER_ON);
}

void SeedingGameDrone::DeactivateLaser() {
    laser->object().SetActive(false);
    SeedingAudioManager::instance()->Play(SeedingAudioManager::SEEDING_LASER_OFF);
}

}  // namespace harvale
