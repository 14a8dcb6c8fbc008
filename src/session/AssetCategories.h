#pragma once
/// The game's own grouping of assets. An asset may stand in several groups.

#include <string_view>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

enum class AssetCategoryType {
    ANIMALS,
    PRO_ANIMALS,
    BUILDINGS,
    CROP_LANDS,
    TREES,
    FOOD,
    EXTRACTS,
    PRO_EXTRACT,
    UTILITIES,
    SEEDS,
    SUPERHERO,
    FRUIT_FEED,
    CROP_FEED,
    ENERGY,
    SUPER_FEED
};

/// Ids of the assets in a group. Empty for a value that is no group.
const std::vector<std::string_view>& AssetsOf(AssetCategoryType category);

/// The feed that a mill makes of a crop or fruit; "" for trial corn and for anything else.
std::string_view FeedOf(std::string_view cropId);

}  // namespace harvale
