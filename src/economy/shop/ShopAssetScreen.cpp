#include "economy/shop/ShopAssetScreen.h"

#include "core/ImageLoadHelper.h"
#include "core/PanelRegistry.h"
#include "core/PriceText.h"
#include "core/WebView.h"
#include "core/constants/PanelNames.h"
#include "economy/AssetCounts.h"
#include "economy/shop/AssetYield.h"
#include "engine/scene/GameObject.h"
#include "server/records/Conversion.h"
#include "session/AssetCard.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"
#include "session/MyFundsData.h"
#include "session/WaysToBuy.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShopAssetScreen, Component, assetScreenGround, assetScreenImg, previousAssetBtn, nextAssetBtn,
                         assetScreenNameTxt, assetScreenValueTxt, assetScreenDescriptionTxt, assetScreenPriceChange,
                         totalValue, availableValue, deployedValue, inOrderOrGrindingOrLockedValue,
                         inOrderOrGrindingOrLockedLabel, yieldDetails, capacityHolder, yieldTxt, requiredTimeTxt,
                         capacityTxt, notAvailableHolder, buyAssetBtn, viewExchangeBtn)

void ShopAssetScreen::OnStart() {
    previousAssetBtn->onClick.Add([this] { GoTo(-1); });
    nextAssetBtn->onClick.Add([this] { GoTo(1); });
    buyAssetBtn->onClick.Add([this] { Buy(); });
    viewExchangeBtn->onClick.Add([] { WebView::instance()->OpenExchangePage(); });
}

void ShopAssetScreen::SetupAssetScreen(const Shared<AssetDetails>& shown, const Assets& list) {
    asset = shown;
    neighbours = list;
    assetTradeType = FindTradeType();
    assetScreenGround->SetStyle(std::string(PictureGroundOf(asset->category)));
    ImageLoadHelper::LoadImage(asset->image, assetScreenImg, 0, true);
    assetScreenNameTxt->SetText(asset->name);
    assetScreenDescriptionTxt->SetText(MyFundsData::GetAssetInfo(asset->id));
    ShowNeighbour(previousAssetBtn, -1);
    ShowNeighbour(nextAssetBtn, 1);
    ShowYield();
    OnSecond();
}

void ShopAssetScreen::OnSecond() {  // the player may have bought more meanwhile
    ShowCounts(*asset, {totalValue, availableValue, inOrderOrGrindingOrLockedValue, inOrderOrGrindingOrLockedLabel,
                        deployedValue});
    ShowBuyAction();
}

// --- Its neighbours --------------------------------------------------------------------------------------------------

/// Null beyond the ends of the list, or if the asset isn't in the list.
Shared<AssetDetails> ShopAssetScreen::Neighbour(int distance) const {
    const auto place = std::ranges::find(neighbours, asset);
    const ptrdiff_t wanted = place - neighbours.begin() + distance;
    const bool isThere = place != neighbours.end() && wanted >= 0 && wanted < std::ssize(neighbours);
    return isThere ? neighbours[size_t(wanted)] : nullptr;
}

void ShopAssetScreen::ShowNeighbour(const Ref<Button>& button, int distance) const {
    const Shared<AssetDetails> neighbour = Neighbour(distance);
    button->object().SetActive(bool(neighbour));
    if (neighbour) button->GetComponent<AssetCard>()->Show(*neighbour);
}

void ShopAssetScreen::GoTo(int distance) {
    if (const Shared<AssetDetails> neighbour = Neighbour(distance)) {
        SetupAssetScreen(neighbour, Assets(neighbours));
    }
}

// --- Yield and price -------------------------------------------------------------------------------------------------

void ShopAssetScreen::ShowYield() {
    const AssetYield yield = AssetYield::Of(*asset);
    yieldDetails->SetActive(yield.isKnown);
    yieldTxt->SetText(yield.yield);
    requiredTimeTxt->SetText(yield.requiredTime);
    capacityHolder->SetActive(!yield.capacity.empty());
    capacityTxt->SetText(yield.capacity);
}

ShopAssetScreen::AssetTradeType ShopAssetScreen::FindTradeType() const {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    if (loader->GetMarkets()->contains(asset->id)) return AssetTradeType::MARKET;
    if (FindBy(*loader->GetStoreAssets(), &StoreAsset::id, asset->id)) return AssetTradeType::STORE;
    if (FindBy(*loader->GetGcAssets(), &GcAsset::asset_id, asset->id)) return AssetTradeType::GC_ASSET;
    return AssetTradeType::NONE;
}

void ShopAssetScreen::ShowBuyAction() {
    const bool isMarket = assetTradeType == AssetTradeType::MARKET;
    const bool isAvailable = assetTradeType != AssetTradeType::NONE;
    assetScreenValueTxt->SetText(PriceText(asset->price, asset->currency));
    assetScreenValueTxt->object().SetActive(isAvailable);
    assetScreenPriceChange->Show(isMarket ? asset->priceChangePercentage : "");
    notAvailableHolder->SetActive(!isAvailable);
    buyAssetBtn->SetCaption(isMarket ? "Trade" : assetTradeType == AssetTradeType::GC_ASSET ? "Convert" : "Buy Now");
    const WayToBuy way = FindWayToBuy(asset->id, shopPageWays);
    // "Trade" is enabled only once the market has a price, even if the store sells the asset, too.
    buyAssetBtn->SetInteractable(isMarket ? way == WayToBuy::Market : way != WayToBuy::None);
}

void ShopAssetScreen::Buy() const {
    if (assetTradeType == AssetTradeType::GC_ASSET) PanelRegistry::Close(PanelNames::SHOP);
    GoAndBuy(asset->id, shopPageWays);
}

}  // namespace harvale
