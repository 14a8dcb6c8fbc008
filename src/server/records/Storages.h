#pragma once
/// Structures that fill with water or power, and weeds.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// What a structure produces, and how fast.
struct Storage {
    int id = 0;           ///< passed to `CollectStorage`
    int produceQty = 0;   ///< per `produceTime`
    int produceTime = 0;  ///< minutes
    int capacity = 0;
    std::string srcAsset;      ///< the structure
    std::string produceAsset;  ///< what it makes

    HARVALE_RECORD(Storage, id, produceQty, produceTime, capacity, srcAsset, produceAsset)
};

struct StorageCollect {
    int id = 0;
    float collectedAmount = 0;
    std::string lastFilledAt, lastCollectedAt;
    int player = 0;
    Storage storage;

    HARVALE_RECORD(StorageCollect, id, collectedAmount, lastFilledAt, lastCollectedAt, player, storage)
};

struct StorageData {
    std::vector<StorageCollect> storageCollects;

    HARVALE_RECORD(StorageData, storageCollects)
};

struct WeedsPlacementData {
    int id = 0, weedsPlaced = 0, weedsCleared = 0;
    std::string weedsPlacedIds;  ///< spot numbers: "1,2,5"
    int hvxValueRewarded = 0;
    std::string lastWeedsPlaced;

    HARVALE_RECORD(WeedsPlacementData, id, weedsPlaced, weedsCleared, weedsPlacedIds, hvxValueRewarded, lastWeedsPlaced)
};

struct WeedRewardsData {
    bool reward = false;  ///< true when this clearing has earned a reward
    std::string asset_name, asset_id;
    int weeds_required = 0, asset_amount = 0;

    HARVALE_RECORD(WeedRewardsData, reward, asset_name, asset_id, weeds_required, asset_amount)
};

}  // namespace harvale
