#pragma once
/// Lists for the shop's pages: which assets and packs they show, and in which order.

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

/// Assets that are traded on the exchange, those whose prices have risen most first. Equal ones keep the exchange's
/// order.
Assets TrendingAssets();
/// All assets of a category. Equal ones keep the catalogue's order.
Assets FilteredAssets(FilterCategoryType category, FilterSortType sort);
/// Assets whose names contain the text, ignoring case.
Assets FindAssets(std::string_view text);

/// The store's packs, in the order that the store sets.
std::vector<Package> PacksInOrder();

}  // namespace harvale
