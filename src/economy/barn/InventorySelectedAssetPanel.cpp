#include "economy/barn/InventorySelectedAssetPanel.h"

#include "core/ImageLoadHelper.h"
#include "core/PanelRegistry.h"
#include "core/PriceText.h"
#include "core/WebView.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Lobby.h"
#include "economy/AssetCounts.h"
#include "farm/placing/PlaceAssetOnFarm.h"
#include "farm/placing/Units.h"
#include "session/AllAssetsData.h"
#include "session/AssetCard.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

bool CanStandOnFarm(std::string_view category) {
    return category == AssetIds::CROP_LAND || category == AssetIds::TREE || category == AssetIds::HAM ||
           category == AssetIds::DECOR || category == AssetIds::HOUSE;
}

/// One more level for the house, one more unit for a well or panel. None for what stands for itself.
const Port<void(const AssetInfo&)>* UnitAdderFor(const AssetDetails& asset) {
    if (asset.id == AssetIds::HOUSE) return &UnitAdder(AssetType::House);
    return asset.category == AssetIds::HAM ? &UnitAdder(AssetType::storageStructure) : nullptr;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(InventorySelectedAssetPanel, Component, assetGround, assetImg, assetNameTxt,
                         assetDescriptionTxt, assetValueTxt, currencyImg, priceChange, totalValue, availableValue,
                         deployedValue, inOrderOrGrindingOrLockedValue, inOrderOrGrindingOrLockedLabel, placeBtn,
                         buyBtn)

void InventorySelectedAssetPanel::OnStart() {
    placeBtn->onClick.Add([this] { PrepareToPlace(); });
    buyBtn->onClick.Add([this] { OpenBuyAssetPage(); });
}

void InventorySelectedAssetPanel::SetAsset(const std::string& id, const std::string& name, const std::string& image) {
    const Shared<AssetDetails> details = AllAssetsData::instance()->GetAssetDetails(id);
    if (!details) return;
    selectedAssetDetails = details;
    assetId = id;
    assetName = name;
    assetImgUrl = image;
    ShowHead();
    ShowPrice();
    ShowCounts(*details, {totalValue, availableValue, inOrderOrGrindingOrLockedValue, inOrderOrGrindingOrLockedLabel,
                          deployedValue});
    ShowPlaceButton();
}

void InventorySelectedAssetPanel::ShowHead() {
    assetNameTxt->SetText(assetName);
    assetGround->SetStyle(std::string(PictureGroundOf(selectedAssetDetails->category)));
    ImageLoadHelper::LoadImage(assetImgUrl, assetImg, 0, true);
}

void InventorySelectedAssetPanel::ShowPrice() {
    const AssetDetails& asset = *selectedAssetDetails;
    assetValueTxt->SetText(PriceText(asset.price, asset.currency));
    const Shared<AssetDetails> currency = AllAssetsData::instance()->GetAssetDetails(asset.currency);
    currencyImg->object().SetActive(bool(currency));
    if (currency) ImageLoadHelper::LoadImage(currency->image, currencyImg);
    priceChange->object().SetActive(asset.isAvailableInMarket);
    priceChange->Show(asset.priceChangePercentage);
    buyBtn->object().SetActive(asset.isAvailableInMarket || asset.isAvailableInStore);
}

void InventorySelectedAssetPanel::OpenBuyAssetPage() const {
    const AssetDetails& asset = *selectedAssetDetails;
    if (!asset.isAvailableInMarket) return WebView::instance()->OpenStorePage();
    if (!asset.defaultMarketId.empty()) WebView::instance()->OpenAssetMarket(asset.defaultMarketId);
}

// --- To the farm -----------------------------------------------------------------------------------------------------

void InventorySelectedAssetPanel::ShowPlaceButton() {
    placeBtn->object().SetActive(CanStandOnFarm(selectedAssetDetails->category));
    placeBtn->SetInteractable(selectedAssetDetails->availableBalance > 0);
}

void InventorySelectedAssetPanel::PrepareToPlace() const {
    if (!PanelRegistry::IsOpen(PanelNames::BARN)) return;  // a second tap while it closes
    const AssetDetails& asset = *selectedAssetDetails;
    lobbyPort.leaveLobby();
    const auto* addUnit = UnitAdderFor(asset);
    if (!addUnit) return PlaceAssetOnFarm(asset.objectId, asset.id, asset.name);
    (*addUnit)({.objectId = asset.objectId, .id = asset.id, .name = asset.name});
    PanelRegistry::Close(PanelNames::BARN);
}

}  // namespace harvale
