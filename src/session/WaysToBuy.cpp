#include "session/WaysToBuy.h"

#include "core/PanelRegistry.h"
#include "core/WebView.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/ports/Buying.h"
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
        default:
            return "";
    }
}

/// Whether or not the game can go there now.
bool Offers(WayToBuy way, const AssetDetails& asset) {
    switch (way) {
        case WayToBuy::Market:
            return asset.isAvailableInMarket && !asset.defaultMarketId.empty();
        case WayToBuy::Store:
            return asset.isAvailableInStore || asset.isAvailableInStorePack;
        case WayToBuy::SeedMining:
            return asset.category == AssetIds::SEED;
        case WayToBuy::AssetMining:
            return asset.isProAsset;
        default:
            return false;
    }
}

}  // namespace

bool IsThere(WayToBuy way) {
    if (way == WayToBuy::None) return false;
    const std::string_view panel = PanelOf(way);
    return panel.empty() ? WebView::exists() : PanelRegistry::CanOpen(panel);
}

WayToBuy FindWayToBuy(const std::string& assetId) {
    const Shared<AssetDetails> asset =
        AllAssetsData::exists() ? AllAssetsData::instance()->GetAssetDetails(assetId) : nullptr;
    if (!asset) return WayToBuy::None;
    for (const WayToBuy way : {WayToBuy::Market, WayToBuy::Store, WayToBuy::SeedMining, WayToBuy::AssetMining}) {
        if (Offers(way, *asset) && IsThere(way)) return way;
    }
    return WayToBuy::None;
}

void GoAndBuy(const std::string& assetId, WayToBuy way) {
    if (!IsThere(way)) return;
    if (way == WayToBuy::Market)
        WebView::instance()->OpenAssetMarket(AllAssetsData::instance()->GetDefaultMarketId(assetId));
    else if (way == WayToBuy::Store)
        WebView::instance()->OpenStorePage();
    else
        PanelRegistry::OpenByCode(PanelOf(way));
    if (way == WayToBuy::AssetMining) buyingPort.mineAsset(assetId);
}

}  // namespace harvale
