#include "economy/BuyingPages.h"

#include "core/WebView.h"

namespace harvale {

bool CanBuy(const AssetDetails& asset) {
    return asset.isAvailableInMarket || asset.isAvailableInStore;
}

void OpenBuyAsset(const AssetDetails& asset) {
    if (!CanBuy(asset)) return;
    if (!asset.isAvailableInMarket) return WebView::instance()->OpenStorePage();
    if (!asset.defaultMarketId.empty()) WebView::instance()->OpenAssetMarket(asset.defaultMarketId);
}

}  // namespace harvale
