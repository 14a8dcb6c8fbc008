#include "economy/shop/ShopAssetFace.h"

#include "core/PriceText.h"
#include "economy/BuyingPages.h"
#include "economy/shop/ShopPanelUi.h"
#include "session/AssetCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShopAssetFace, Component, assetNameTxt, assetValueTxt, priceChange, buyNowBtn, learnMoreBtn,
                         keepsBuyNowBtn)

void ShopAssetFace::OnCreate() {
    if (buyNowBtn) buyNowBtn->onClick.Add([this] { OpenBuyAsset(*asset); });
    if (learnMoreBtn) learnMoreBtn->onClick.Add([this] { ShopPanelUi::instance()->OpenAssetScreen(asset->id); });
}

void ShopAssetFace::Show(const Shared<AssetDetails>& shown) {
    asset = shown;
    if (const Ref<AssetCard> card = GetComponent<AssetCard>()) card->Show(*asset);
    if (assetNameTxt) assetNameTxt->SetText(asset->name);
    ShowPrice();
    if (!buyNowBtn) return;
    buyNowBtn->object().SetActive(CanBuy(*asset) || keepsBuyNowBtn);
    buyNowBtn->SetInteractable(CanBuy(*asset));
}

void ShopAssetFace::ShowPrice() {
    assetValueTxt->SetText(PriceText(asset->price, asset->currency));
    priceChange->Show(asset->isAvailableInMarket ? asset->priceChangePercentage : "");
}

}  // namespace harvale
