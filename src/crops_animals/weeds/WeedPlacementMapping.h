#pragma once
/// Where weeds can stand, by the numbers that the server gives to these spots.

#include <vector>

#include "engine/base/Math.h"

namespace harvale {

class GameObject;

/// The children of `beds` are the beds, and theirs the spots: number 1 comes first.
std::vector<GameObject*> SpotsIn(const GameObject& beds);

struct WeedPlacementData {
    int Id = 0;
    float DeployAngle = 0, PosX = 0, PosZ = 0;
};

class WeedPlacementMapping {
public:
    explicit WeedPlacementMapping(const GameObject& beds);

    // 0 for what it does not know

    int GetPlacementIdFromPos(float posX, float posZ) const;
    Vec3 GetPlacementPosFromID(int id) const;
    float GetDeployAngle(int id) const { return Find(id).DeployAngle; }

private:
    const WeedPlacementData& Find(int id) const;

    std::vector<WeedPlacementData> placementData;
};

}  // namespace harvale
