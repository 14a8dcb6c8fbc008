#include "crops_animals/Buying.h"

#include "core/WebView.h"
#include "core/ports/Tutorial.h"
#include "session/AllAssetsData.h"

namespace harvale {

bool CanBuyAsset(const std::string& assetId) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    return catalogue->GetIsAvailableInMarket(assetId) || catalogue->GetIsAvailableInStore(assetId);
}

void BuyAsset(const std::string& assetId) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    if (IsInTutorial()) return;
    if (catalogue->GetIsAvailableInMarket(assetId))
        WebView::instance()->OpenAssetMarket(catalogue->GetDefaultMarketId(assetId));
    else if (catalogue->GetIsAvailableInStore(assetId))
        WebView::instance()->OpenStorePage();
}

}  // namespace harvale
