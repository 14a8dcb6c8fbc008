#pragma once
/// What the shop shows, and in which order.

#include <string_view>
#include <vector>

#include "engine/json/Fields.h"
#include "server/records/Market.h"
#include "session/AssetDetails.h"
#include "session/Shared.h"

namespace harvale {

using Assets = std::vector<Shared<AssetDetails>>;

enum class FilterCategoryType { ALL, LANDS, ANIMALS, SUPERHEROS, SHBABIES, UTILITY, EXTRACTS, OTHERS };
enum class FilterSortType { NAME, PRICE_HIGH_TO_LOW, PRICE_LOW_TO_HIGH, TRENDING };

/// What the exchange trades, the price that has risen most first. Equal ones stand as the exchange lists them.
Assets TrendingAssets();
/// Everything of a category. What is equal stands as in the catalogue.
Assets FilteredAssets(FilterCategoryType category, FilterSortType sort);
/// Those whose names contain the text, in any case.
Assets FindAssets(std::string_view text);

/// As the store wants them to stand.
std::vector<Package> PacksInOrder();

}  // namespace harvale
