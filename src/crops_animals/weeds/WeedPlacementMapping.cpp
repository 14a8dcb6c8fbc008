#include "crops_animals/weeds/WeedPlacementMapping.h"

#include "engine/scene/GameObject.h"

namespace harvale {

std::vector<GameObject*> SpotsIn(const GameObject& beds) {
    std::vector<GameObject*> spots;
    for (const GameObject* bed : beds.children()) {
        spots.insert(spots.end(), bed->children().begin(), bed->children().end());
    }
    return spots;
}

WeedPlacementMapping::WeedPlacementMapping(const GameObject& beds) {
    for (const GameObject* spot : SpotsIn(beds)) {
        const Vec3 place = spot->transform.Position();
        const int id = int(placementData.size()) + 1;
        placementData.push_back({id, spot->transform.EulerAngles().y, place.x, place.z});
    }
}

int WeedPlacementMapping::GetPlacementIdFromPos(float posX, float posZ) const {
    for (const WeedPlacementData& spot : placementData) {
        if (spot.PosX == posX && spot.PosZ == posZ) return spot.Id;
    }
    return 0;
}

Vec3 WeedPlacementMapping::GetPlacementPosFromID(int id) const {
    constexpr float height = 0.05F;
    const WeedPlacementData& spot = Find(id);
    return spot.Id == 0 ? Vec3(0) : Vec3(spot.PosX, height, spot.PosZ);
}

const WeedPlacementData& WeedPlacementMapping::Find(int id) const {
    static const WeedPlacementData none;
    return id >= 1 && size_t(id) <= placementData.size() ? placementData[size_t(id) - 1] : none;
}

}  // namespace harvale
