#pragma once
/// The drone that carries the seeds. During a round it flies over the holes, one after the other and round again;
/// otherwise it waits where it stood when the scene began.

#include "engine/scene/Singletons.h"
#include "engine/world/Animator.h"
#include "engine/world/LineView.h"

namespace harvale {

class SeedingGameDrone : public SingletonMono<SeedingGameDrone> {
    HARVALE_COMPONENT(SeedingGameDrone)
public:
    enum class DroneStatus { IDLE, MOVING, PAUSED };

    /// Sets the drone's path over the children of `holePoints`, in their order.
    void SetupDronePathPoints(const GameObject& holePoints);

    void StartSeed();
    void StopSeed() { droneStatus = DroneStatus::IDLE; }
    void PauseSeed() { droneStatus = DroneStatus::PAUSED; }
    void UnPauseSeed() { droneStatus = DroneStatus::MOVING; }

    void SpeedUpByVal(float speed);
    void SpeedDownByVal(float speed);

    /// Shows a beam from the drone down to where the next seed will land.
    void ActivateLaser();
    void DeactivateLaser();

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void AimAt(int pointIndex);
    void FlyTo(Vec3 place, float speed);

    float movingSpeed = 4, stoppingSpeed = 25;  // units a second
    Needed<Animator> body;
    Needed<LineView> laser;
    float laserMaxLength = 0;  // y of the beam's lower end, relative to the drone: negative

    DroneStatus droneStatus = DroneStatus::IDLE;
    std::vector<Vec3> dronePathPoints;
    int targetPosIndex = 0;
    Vec3 targetPosition{0}, idlePos{0};
};
HARVALE_ENUM(SeedingGameDrone::DroneStatus, IDLE, MOVING, PAUSED)

}  // namespace harvale
