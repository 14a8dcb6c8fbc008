#pragma once
/// What waits for the player on the farm right now: ripe plots, full producers, hungry sheds and weak animals.
///
///     const NeedsCare now = NeedsCare::Find();
///     badge->SetText(std::to_string(now.Count()));

#include <string>
#include <vector>

#include "engine/scene/Ref.h"
#include "session/AssetInfo.h"

namespace harvale {

class GameObject;

/// An object that can be taken care of.
struct NeedsCareItem {
    Ref<GameObject> object;
    AssetType type = AssetType::Crop;
    std::string assetId;  ///< that the barn tells about; "" for sheds
    std::string name, description, image;
};

struct NeedsCare {
    std::vector<NeedsCareItem> items;  ///< crops first, then producers, then sheds
    int collectCount = 0, harvestCount = 0;
    int feedCount = 0;         ///< sheds with hungry animals
    int dueCount = 0;          ///< the same with those whose animals all graze
    int healthCount = 0;       ///< kinds of animals
    bool isFarmEmpty = false;  ///< nothing stands there at all

    /// As the barn's first page counts it.
    int GetNeedsCareCount() const { return collectCount + harvestCount + dueCount + healthCount; }

    static NeedsCare Find();
};

}  // namespace harvale
