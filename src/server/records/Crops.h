#pragma once
/// Land plots and fruit trees. Times are the server's texts; an empty one says that the step has not happened.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

struct LandCrop {
    int id = 0;  ///< passed to `WaterLandCrop` and `HarvestLandCrop`
    int landAmount = 0, seedAmount = 0, waterAmount = 0, cropAmount = 0;
    std::string seededAt;
    std::string wateredAt;  ///< growth starts at this time
    std::string completedAt, expiredAt, cancelledAt;
    int player = 0;
    int positionId = 0;  ///< an `ObjPosition::id`
    std::string landAsset, seedAsset, cropAsset;

    HARVALE_RECORD(LandCrop, id, landAmount, seedAmount, waterAmount, cropAmount, seededAt, wateredAt, completedAt,
                   expiredAt, cancelledAt, player, positionId, landAsset, seedAsset, cropAsset)
};

struct LandCropList {
    std::vector<LandCrop> landCrops;

    HARVALE_RECORD(LandCropList, landCrops)
};

struct TreeCrop {
    int id = 0;  ///< passed to `HarvestTreeCrop`
    int waterAmount = 0, fruitAmount = 0;
    std::string wateredAt;  ///< growth starts at this time
    std::string completedAt, expiredAt, cancelledAt;
    int player = 0;
    int positionId = 0;  ///< an `ObjPosition::id`
    std::string treeAsset, fruitAsset;

    HARVALE_RECORD(TreeCrop, id, waterAmount, fruitAmount, wateredAt, completedAt, expiredAt, cancelledAt, player,
                   positionId, treeAsset, fruitAsset)
};

struct TreeCropList {
    std::vector<TreeCrop> treeCrops;

    HARVALE_RECORD(TreeCropList, treeCrops)
};

}  // namespace harvale
