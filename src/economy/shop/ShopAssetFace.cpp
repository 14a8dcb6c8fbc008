#include "economy/shop/ShopAssetFace.h"

#include "core/PriceText.h"
#include "economy/shop/ShopPanelUi.h"
#include "session/AssetCard.h"
#include "session/WaysToBuy.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShopAssetFace, Component, assetNameTxt, assetValueTxt, priceChange, buyNowBtn, learnMoreBtn,
                         keepsBuyNowBtn)

void ShopAssetFace::OnCreate() {
    if (buyNowBtn) {
        buyNowBtn->onClick.Add([this] { GoAndBuy(asset->id, cardWays); });
    }
    if (learnMoreBtn) {
        learnMoreBtn->onClick.Add([this] { ShopPanelUi::instance()->OpenAssetScreen(asset->id); });
    }
}

void ShopAssetFace::Show(const Shared<AssetDetails>& shown) {
    asset = shown;
    if (const Ref<AssetCard> card = GetComponent<AssetCard>()) card->Show(*asset);
    if (assetNameTxt) assetNameTxt->SetText(asset->name);
    ShowPrice();
    if (!buyNowBtn) return;
    const bool canBuy = CanBuy(asset->id, cardWays);
    buyNowBtn->object().SetActive(canBuy || keepsBuyNowBtn);
    buyNowBtn->SetInteractable(canBuy);
}

void ShopAssetFace::ShowPrice() {
    assetValueTxt->SetText(PriceText(asset->price, asset->currency));
    priceChange->Show(asset->isAvailableInMarket ? asset->priceChangePercentage : "");
}

}  // namespace harvale
