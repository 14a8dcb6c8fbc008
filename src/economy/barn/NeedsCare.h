#pragma once
/// What waits for the player on the farm right now: ripe plots, full producers, hungry sheds and weak animals.
///
///     const NeedsCare now = NeedsCare::Find();
///     badge->SetText(std::to_string(now.GetNeedsCareCount()));

#include <string>
#include <vector>

#include "engine/scene/Ref.h"
#include "session/AssetInfo.h"

namespace harvale {

class GameObject;

/// An object on the farm that waits for the player.
struct NeedsCareItem {
    Ref<GameObject> object;
    AssetType type = AssetType::Crop;
    std::string assetId;  ///< the asset that the barn's pane shows; "" for sheds of animals
    std::string name, description, image;
};

struct NeedsCare {
    std::vector<NeedsCareItem> items;  ///< crops first, then producers, then sheds
    int collectCount = 0, harvestCount = 0;
    int feedCount = 0;         ///< sheds with hungry animals
    int dueCount = 0;          ///< sheds whose feeding is due, also if all their animals graze
    int healthCount = 0;       ///< kinds of weak animals
    bool isFarmEmpty = false;  ///< no object stands on the farm

    /// The number on the barn's badge.
    int GetNeedsCareCount() const { return collectCount + harvestCount + dueCount + healthCount; }

    static NeedsCare Find();
};

}  // namespace harvale
