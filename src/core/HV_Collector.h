#pragma once
/// Animates collected goods: they fly out of a shed or storage, scatter into a ball, and stream to the barn.

#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

class HV_Collector : public Component {
    HARVALE_COMPONENT(HV_Collector)
public:
    float y_offset = 0;  ///< height of the ball's centre above the top of the collected object
    float height = 0;    ///< height of the ball's centre above the start; set it before `CollectResources`

    /// Lets the goods fly from `pointA`, the collected object, to `pointB`, the barn. `yOff` is that object's height.
    void RequestCollectResources(Vec3 pointA, Vec3 pointB, const std::string& assetId, int amount, float yOff);
    void CollectResources(Vec3 pointA, Vec3 pointB, const std::string& assetId, int amount);

    /// Returns `n` points on an ellipsoid that is always 2 units high. `scatterDis` is its horizontal radius.
    std::vector<Vec3> PointsOnSphere(int n, int scatterDis) const;

private:
    using Items = std::vector<Ref<GameObject>>;
    Items MakeItems(Vec3 place, const std::string& assetId, int amount) const;
    Routine Collect(Items items, Vec3 pointA, Vec3 pointB);
    void MoveTowards(Items& items, Vec3 target) const;

    std::string collectExtractTemplate = "core/CollectedItem";
    float collectingSpeed = 24;  // units a second
    int scatterDis = 2;          // horizontal radius of the ball
};

}  // namespace harvale
