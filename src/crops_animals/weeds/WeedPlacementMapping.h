#pragma once
/// Where weeds can stand, by the numbers that the server gives to these spots.

#include <vector>

#include "engine/base/Math.h"

namespace harvale {

class GameObject;

/// All spots for weeds, number 1 first. `beds` has the beds as children, and each bed has its spots.
std::vector<GameObject*> SpotsIn(const GameObject& beds);

struct WeedPlacementData {
    int Id = 0;
    float DeployAngle = 0, PosX = 0, PosZ = 0;
};

class WeedPlacementMapping {
public:
    explicit WeedPlacementMapping(const GameObject& beds);

    // All of these return 0 for an unknown place or id.

    int GetPlacementIdFromPos(float posX, float posZ) const;
    Vec3 GetPlacementPosFromID(int id) const;
    float GetDeployAngle(int id) const { return Find(id).DeployAngle; }

private:
    const WeedPlacementData& Find(int id) const;

    std::vector<WeedPlacementData> placementData;
};

}  // namespace harvale
