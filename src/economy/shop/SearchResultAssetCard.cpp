#include "economy/shop/SearchResultAssetCard.h"

#include "economy/shop/ShopPanelUi.h"
#include "session/AssetCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SearchResultAssetCard, Component, priceChange, assetId)

void SearchResultAssetCard::OnCreate() {
    GetComponent<Button>()->onClick.Add([this] { ShopPanelUi::instance()->OpenAssetScreen(assetId); });
}

void SearchResultAssetCard::InitAssetCard(const AssetDetails& asset) {
    assetId = asset.id;
    GetComponent<AssetCard>()->Show(asset);
    priceChange->Show(asset.isAvailableInMarket ? asset.priceChangePercentage : "");
}

}  // namespace harvale
