#pragma once
/// Goods that fly out of a shed or storage, scatter in a ball, pop and stream to the barn.

#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

class HV_Collector : public Component {
    HARVALE_COMPONENT(HV_Collector)
public:
    float y_offset = 0;  ///< of the ball above everything that is collected from
    float height = 0;    ///< of the ball's middle above the start; set it before `CollectResources`

    /// From the collected object's place to the barn's. `yOff` is the collected object's height.
    void RequestCollectResources(Vec3 pointA, Vec3 pointB, const std::string& assetId, int amount, float yOff);
    void CollectResources(Vec3 pointA, Vec3 pointB, const std::string& assetId, int amount);

    /// Places on a ball of this radius: always 2 units high, whatever the radius.
    std::vector<Vec3> PointsOnSphere(int n, int scatterDis) const;

private:
    using Items = std::vector<Ref<GameObject>>;
    Items MakeItems(Vec3 place, const std::string& assetId, int amount) const;
    Routine Collect(Items items, Vec3 pointA, Vec3 pointB);
    void MoveTowards(Items& items, Vec3 target) const;

    std::string collectExtractTemplate = "core/CollectedItem";
    float collectingSpeed = 24;  // units a second
    int scatterDis = 2;          // radius of the ball
};

}  // namespace harvale
