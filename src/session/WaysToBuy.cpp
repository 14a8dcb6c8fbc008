#include "session/WaysToBuy.h"

#include <algorithm>

#include "core/PanelRegistry.h"
#include "core/WebView.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/ports/Buying.h"
#include "core/ports/Tutorial.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

/// The panel's code, or "" for a web page.
std::string_view PanelOf(WayToBuy way) {
    switch (way) {
        case WayToBuy::ShopPacks:
            return BillboardPanelCodeConst::SHOP_PACKS;
        case WayToBuy::SeedMining:
            return BillboardPanelCodeConst::SEED_MINING;
        case WayToBuy::AssetMining:
            return BillboardPanelCodeConst::ASSET_MINING;
        case WayToBuy::Mill:
            return BillboardPanelCodeConst::MILL;
        default:
            return "";
    }
}

bool Offers(WayToBuy way, const AssetDetails& asset) {
    switch (way) {
        case WayToBuy::Market:
            return asset.isAvailableInMarket && !asset.defaultMarketId.empty();
        case WayToBuy::Store:
            return asset.isAvailableInStore;
        case WayToBuy::StorePack:
            return asset.isAvailableInStorePack;
        case WayToBuy::ShopPacks:
            return true;
        case WayToBuy::SeedMining:
            return asset.category == AssetIds::SEED;
        case WayToBuy::AssetMining:
            return asset.isProAsset;
        case WayToBuy::Mill:
            return asset.id == AssetIds::CORN_FEED_T;
        case WayToBuy::None:
            return false;
    }
    return false;
}

}  // namespace

bool IsThere(WayToBuy way) {
    if (way == WayToBuy::None || IsInTutorial()) return false;
    const std::string_view panel = PanelOf(way);
    return panel.empty() ? WebView::exists() : PanelRegistry::CanOpen(panel);
}

WayToBuy FindWayToBuy(const std::string& assetId, std::span<const WayToBuy> ways) {
    const Shared<AssetDetails> asset =
        AllAssetsData::exists() ? AllAssetsData::instance()->GetAssetDetails(assetId) : nullptr;
    if (!asset) return WayToBuy::None;
    const auto found = std::ranges::find_if(ways, [&](WayToBuy way) { return Offers(way, *asset) && IsThere(way); });
    return found == ways.end() ? WayToBuy::None : *found;
}

void GoAndBuy(const std::string& assetId, WayToBuy way) {
    if (!IsThere(way)) return;
    if (way == WayToBuy::Market)
        WebView::instance()->OpenAssetMarket(AllAssetsData::instance()->GetDefaultMarketId(assetId));
    else if (way == WayToBuy::Store || way == WayToBuy::StorePack)
        WebView::instance()->OpenStorePage();
    else
        PanelRegistry::OpenByCode(PanelOf(way));
    if (way == WayToBuy::AssetMining) buyingPort.mineAsset(assetId);
}

}  // namespace harvale
