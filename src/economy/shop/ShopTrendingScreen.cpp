/*
 * Fills two rows of cards: the trending assets and the server's recommendations. The trending list
 * is kept beside its cards, since the shop passes it on to the page of a single asset. Setup must
 * come before a card can be turned.
 */
#include "economy/shop/ShopTrendingScreen.h"

#include "economy/shop/ShopAssetCard.h"
#include "economy/shop/TopAssetCard.h"
#include "engine/ui/Toggle.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShopTrendingScreen, Component, trendingAssetsContentHolder, topAssetCards, trendingRow,
                         topAssetsRow)

void ShopTrendingScreen::SetupTrendingScreen() {
    trendingAssetList = TrendingAssets();
    trendingAssetsContentHolder->Show<ShopAssetCard>(
        trendingAssetList, [](ShopAssetCard& card, const Shared<AssetDetails>& asset) { card.InitAssetCard(asset); });
    ShowTopAssets();
}

void ShopTrendingScreen::ShowTopAssets() {
    std::vector<std::pair<Shared<AssetDetails>, int>> ranked;
    // The rank travels with its asset, because unknown assets are dropped. If rank 2 is unknown,
    // the cards show 1 and 3. The order is the server's, not sorted by rank.
    for (const TopAsset& top : AllAssetsData::instance()->launchData->settings.top_assets.assets) {
        if (const auto asset = AllAssetsData::instance()->GetAssetDetails(top.id)) ranked.emplace_back(asset, top.rank);
    }
    topAssetCards->Show<TopAssetCard>(
        ranked, [](TopAssetCard& card, const auto& entry) { card.InitAssetCard(entry.first, entry.second); });
}

void ShopTrendingScreen::Reset() {
    trendingAssetsContentHolder->GetComponent<ToggleGroup>()->SetAllOff();
    trendingRow->ScrollToStart();
    topAssetsRow->ScrollToStart();
}

void ShopTrendingScreen::TurnCard(bool isBack) const {
    // An index from zero, so this is the sixth card. With five cards or fewer nothing is turned.
    constexpr size_t card = 5;
    if (card < trendingAssetsContentHolder->Count())
        (*trendingAssetsContentHolder)[card]->GetComponent<Toggle>()->Set(isBack);
}

}  // namespace harvale
