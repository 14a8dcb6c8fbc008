/*
 * Builds the shop's lists afresh on each call from the session's catalogue, markets, tickers and
 * store packs. An asset's price movement is looked up through its first market, which ties the
 * exchange's tickers to the catalogue. The filtered list takes a category first and sorts what is
 * left; its trending order reuses the list of trending assets. Each function returns its own
 * vector, so a caller can keep it while the session's data changes order or length.
 */
#include "economy/shop/ShopLists.h"

#include <algorithm>

#include "core/widgets/PriceChange.h"
#include "engine/text/Text.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"
#include "session/MyFundsData.h"
#include "session/ValueInUsdt.h"

namespace harvale {
namespace {

/// Ids of the assets, by the id of their first market.
IdMap<std::string> AssetsByFirstMarket() {
    // Assets without markets are left out. If two assets share a first market, try_emplace keeps
    // the one met first.
    IdMap<std::string> assets;
    for (const auto& [assetId, markets] : *LoadGameData::instance()->GetMarkets()) {
        if (!markets.empty()) assets.try_emplace(markets.front().id, assetId);
    }
    return assets;
}

bool IsIn(FilterCategoryType category, std::string_view assetId) {
    using Funds = MyFundsData;
    const auto isIn = [&](const Funds::AssetIdList& list) { return std::ranges::find(list, assetId) != list.end(); };
    switch (category) {
        case FilterCategoryType::ALL:
            return true;
        case FilterCategoryType::LANDS:
            return isIn(Funds::landsTrees);
        case FilterCategoryType::ANIMALS:
            return isIn(Funds::normalAnimals) || isIn(Funds::gcAnimals);
        case FilterCategoryType::SUPERHEROS:
            return isIn(Funds::superHeros);
        case FilterCategoryType::SHBABIES:
            return isIn(Funds::shBabies);
        case FilterCategoryType::UTILITY:
            return isIn(Funds::utilityAssets);
        case FilterCategoryType::EXTRACTS:
            return isIn(Funds::extractsItems);
        case FilterCategoryType::OTHERS:
            return isIn(Funds::otherAssets);
    }
    // Reached only by a value outside the enum, which matches no asset.
    return false;
}

/// Moves trending assets to the front. All others keep their order.
void PutTrendingFirst(Assets& assets) {
    // `next` is the end of the part already in place. Each search starts there, so an asset that
    // was moved isn't found again. With A B C D and trending D, B, the first pass gives D A B C
    // and the second D B A C.
    auto next = assets.begin();
    for (const Shared<AssetDetails>& trending : TrendingAssets()) {
        const auto found = std::find(next, assets.end(), trending);
        // The rotation shifts the assets between `next` and `found` back by one, which keeps their
        // order; a swap would not. Trending assets that the category has removed aren't found and
        // leave `next` where it is.
        if (found != assets.end()) std::rotate(next++, found, found + 1);
    }
}

}  // namespace

Assets TrendingAssets() {
    const IdMap<std::string> byMarket = AssetsByFirstMarket();
    std::vector<std::pair<double, std::string>> changes;
    for (const auto& [marketId, figures] : *LoadGameData::instance()->GetTickers()) {
        const auto asset = byMarket.find(marketId);
        // Skips tickers of markets that aren't the first market of an asset.
        if (asset == byMarket.end()) continue;
        changes.emplace_back(PriceChange::ValueOf(figures.ticker.price_change_percent), asset->second);
    }
    // Compares the change alone. Comparing whole pairs would order equal changes by asset id.
    std::ranges::stable_sort(changes, std::greater(), [](const auto& entry) { return entry.first; });
    Assets assets;
    for (const auto& [change, assetId] : changes) {
        if (const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId)) {
            assets.push_back(asset);
        }
    }
    return assets;
}

Assets FilteredAssets(FilterCategoryType category, FilterSortType sort) {
    // A copy, because the erasing and sorting below must not touch the session's catalogue.
    Assets assets = AllAssetsData::instance()->allAssets;
    std::erase_if(assets, [&](const Shared<AssetDetails>& asset) { return !IsIn(category, asset->id); });
    // Prices can be in different currencies, so they are compared by their value in USDT.
    const auto price = [](const Shared<AssetDetails>& asset) { return ValueInUsdt(asset->price, asset->currency); };
    if (sort == FilterSortType::PRICE_HIGH_TO_LOW) std::ranges::stable_sort(assets, std::greater(), price);
    if (sort == FilterSortType::PRICE_LOW_TO_HIGH) std::ranges::stable_sort(assets, std::less(), price);
    if (sort == FilterSortType::TRENDING) PutTrendingFirst(assets);
    if (sort == FilterSortType::NAME) {
        std::ranges::stable_sort(assets,
                                 [](const auto& a, const auto& b) { return CompareIgnoreCase(a->name, b->name) < 0; });
    }
    return assets;
}

Assets FindAssets(std::string_view text) {
    Assets assets = AllAssetsData::instance()->allAssets;
    std::erase_if(assets, [&](const Shared<AssetDetails>& asset) { return !ContainsIgnoreCase(asset->name, text); });
    return assets;
}

std::vector<Package> PacksInOrder() {
    // Sorts a copy, so the session's packs stay in the order in which they came.
    std::vector<Package> packs = *LoadGameData::instance()->GetStorePacks();
    std::ranges::stable_sort(packs, std::less(), &Package::sortOrder);
    return packs;
}

}  // namespace harvale
