/*
 * Fills the barn's pane for the chosen asset and takes the player from there to buying or placing
 * it. SetAsset stores the asset and draws everything once; after that OnSecond refreshes the
 * figures and redraws the picture lists only when their content differs from what is shown. The
 * drawing methods read the stored asset without checking it, so they may run only after SetAsset
 * has found one.
 */
#include "economy/barn/InventorySelectedAssetPanel.h"

#include "core/ImageLoadHelper.h"
#include "core/PanelRegistry.h"
#include "core/PriceText.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Lobby.h"
#include "core/ports/Tutorial.h"
#include "economy/AmountTiles.h"
#include "economy/AssetCounts.h"
#include "economy/barn/Grazing.h"
#include "economy/barn/PlacedStates.h"
#include "engine/text/Numbers.h"
#include "farm/placing/PlaceAssetOnFarm.h"
#include "farm/placing/Units.h"
#include "production/producers/StorageStructManager.h"
#include "session/AllAssetsData.h"
#include "session/AssetCard.h"
#include "session/AssetIds.h"
#include "session/MyFundsData.h"
#include "session/WaysToBuy.h"

namespace harvale {
namespace {

// Decides only whether the place button is visible. ShowPlaceButton checks separately whether it
// can be pressed.
bool CanStandOnFarm(std::string_view category) {
    return category == AssetIds::CROP_LAND || category == AssetIds::TREE || category == AssetIds::HAM ||
           category == AssetIds::DECOR || category == AssetIds::HOUSE;
}

/// Returns the function that adds a unit to the house, or to a producer such as a well. Null for assets that are placed
/// as an object of their own.
const Port<void(const AssetInfo&)>* UnitAdderFor(const AssetDetails& asset) {
    // Compares the id, whereas CanStandOnFarm compares the category. An asset of the house
    // category with another id is therefore placed as its own object, unless it has a storage
    // structure.
    if (asset.id == AssetIds::HOUSE) return &UnitAdder(AssetType::House);
    return StorageStructManager::FindStructure(asset.id) ? &UnitAdder(AssetType::storageStructure) : nullptr;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(InventorySelectedAssetPanel, Component, selectedAssetsView, aboutTabHolder, cloneTabHolder,
                         aboutBtn, cloneBtn, assetGround, assetImg, assetNameTxt, cloneNameTxt, cloneDescriptionTxt,
                         assetDescriptionTxt, assetValueTxt, currencyImg, priceChange, healthHolder, healthTxt,
                         healthImg, totalValue, availableValue, deployedValue, inOrderOrGrindingOrLockedValue,
                         inOrderOrGrindingOrLockedLabel, givesBlock, takesBlock, cropLandGivesTxtObject,
                         noGivesTakesTxt, givesCards, takesCards, cropStatusHolder, alertHolder, alertMsgTxt, placeBtn,
                         buyBtn)

void InventorySelectedAssetPanel::OnStart() {
    aboutBtn->onClick.Add([this] { OpenAboutTabHolder(); });
    cloneBtn->onClick.Add([this] { OpenCloneTabHolder(); });
    placeBtn->onClick.Add([this] { PrepareToPlace(); });
    // Reads the asset at the time of the click, so one handler serves whichever asset is chosen by
    // then.
    buyBtn->onClick.Add([this] { GoAndBuy(selectedAssetDetails->id, cardWays); });
}

void InventorySelectedAssetPanel::SetAsset(const std::string& id, const std::string& name, const std::string& image) {
    const Shared<AssetDetails> details = AllAssetsData::instance()->GetAssetDetails(id);
    // An unknown id leaves the pane as it was, still showing the previous asset.
    if (!details) return;
    selectedAssetsView->SetActive(true);
    // Has to be set before the calls below, which all draw from these fields.
    selectedAssetDetails = details;
    assetId = id;
    assetName = name;
    assetImgUrl = image;
    // Returns to the first page, so that a newly chosen asset doesn't open on the clone page left
    // by the last one.
    OpenAboutTabHolder();
    ShowHead();
    ShowFigures();
    ShowLists(FindLists());
    GetComponent<Grazing>()->Show(details);
}

void InventorySelectedAssetPanel::OnSecond() {
    // There is no asset until the first SetAsset, and nothing needs refreshing while the barn is
    // closed.
    if (!selectedAssetDetails || !PanelRegistry::IsOpen(PanelNames::BARN)) return;
    ShowFigures();
    // Comparing first avoids rebuilding the tiles and their pictures every second when nothing has
    // changed.
    const Lists now = FindLists();
    if (now != shown) ShowLists(now);
}

/// Updates everything that can change while the pane is open, except for the lists with pictures.
void InventorySelectedAssetPanel::ShowFigures() {
    ShowPrice();
    LoadAssetHealth();
    // Passes the labels in the order total, available, in order or locked with its caption,
    // deployed.
    ShowCounts(*selectedAssetDetails, {totalValue, availableValue, inOrderOrGrindingOrLockedValue,
                                       inOrderOrGrindingOrLockedLabel, deployedValue});
    ShowPlaceButton();
    CheckForAlert();
}

// --- Its two pages ---------------------------------------------------------------------------------------------------

/// Each page shows only the button to the other one.
void InventorySelectedAssetPanel::OpenAboutTabHolder() {
    aboutTabHolder->SetActive(true);
    cloneTabHolder->SetActive(false);
    aboutBtn->object().SetActive(false);
    cloneBtn->object().SetActive(true);
}

void InventorySelectedAssetPanel::OpenCloneTabHolder() {
    aboutTabHolder->SetActive(false);
    cloneTabHolder->SetActive(true);
    aboutBtn->object().SetActive(true);
    cloneBtn->object().SetActive(false);
}

void InventorySelectedAssetPanel::ShowHead() {
    assetNameTxt->SetText(assetName);
    cloneNameTxt->SetText(assetName);
    assetDescriptionTxt->SetText(MyFundsData::GetAssetInfo(assetId));
    // Copies the text that the line above has just set, so both pages show the same description.
    cloneDescriptionTxt->SetText(assetDescriptionTxt->text());
    assetGround->SetStyle(std::string(PictureGroundOf(selectedAssetDetails->category)));
    ImageLoadHelper::LoadImage(assetImgUrl, assetImg, 0, true);
    const Shared<AssetDetails> currency = AllAssetsData::instance()->GetAssetDetails(selectedAssetDetails->currency);
    // Hides the icon if the currency has no asset record, since there is then no picture to load.
    currencyImg->object().SetActive(bool(currency));
    if (currency) ImageLoadHelper::LoadImage(currency->image, currencyImg, 0, true);
}

void InventorySelectedAssetPanel::ShowPrice() {
    const AssetDetails& asset = *selectedAssetDetails;
    assetValueTxt->SetText(PriceText(asset.price, asset.currency));
    priceChange->Show(asset.isAvailableInMarket ? asset.priceChangePercentage : "");
    // Uses the same ways to buy as the click handler, so the button shows only when one of them
    // applies.
    buyBtn->object().SetActive(CanBuy(asset.id, cardWays));
}

void InventorySelectedAssetPanel::LoadAssetHealth() {
    const float health = AllAssetsData::instance()->GetAssetHealth(assetId);
    // A shed id of 0 means that the asset lives in no shed. Its health is still filled in below,
    // but stays hidden.
    healthHolder->SetActive(selectedAssetDetails->shedId != 0);
    healthTxt->SetText(NumberText(health) + "% HEALTH");
    // Health is a percentage, while the fill amount runs from 0 to 1: 75 becomes 0.75.
    healthImg->SetFillAmount(health / 100);
}

InventorySelectedAssetPanel::Lists InventorySelectedAssetPanel::FindLists() const {
    return {GetGives(*selectedAssetDetails), GetTakes(*selectedAssetDetails), CropsThatWait(assetId)};
}

void InventorySelectedAssetPanel::ShowLists(const Lists& now) {
    // Remembers what is drawn, as OnSecond compares the next lists with it. Without this the lists
    // would be redrawn every second.
    shown = now;
    const bool isLand = IsCropLand(assetId);
    ShowAmounts(givesBlock, givesCards, now.gives);
    ShowAmounts(takesBlock, takesCards, now.takes);
    // Must follow ShowAmounts, which hides the block when the list is empty. Land needs the block
    // visible for its own text, switched on in the next line.
    if (isLand) givesBlock->SetActive(true);
    cropLandGivesTxtObject->SetActive(isLand);
    // Land never gets the "nothing" text, even with both lists empty, because its own text already
    // fills the block.
    noGivesTakesTxt->SetActive(now.gives.empty() && now.takes.empty() && !isLand);
    cropStatusHolder->object().SetActive(!now.waits.empty());
    cropStatusHolder->Show<PictureFact>(now.waits, [](PictureFact& line, const Fact& wait) { line.Show(wait); });
}

void InventorySelectedAssetPanel::ShowAmounts(const Ref<GameObject>& block, const Ref<CardList>& cards,
                                              const Amounts& amounts) {
    // Block and cards are switched together, so an empty list leaves no bare heading behind.
    block->SetActive(!amounts.empty());
    cards->object().SetActive(!amounts.empty());
    ShowAmountTiles(*cards, amounts);
}

void InventorySelectedAssetPanel::CheckForAlert() {
    alertMsgTxt->SetText(AlertOf(assetId));
    // Reads the text back from the label, so the alert is visible exactly when it has words to
    // show.
    alertHolder->SetActive(!alertMsgTxt->text().empty());
}

// --- To the farm -----------------------------------------------------------------------------------------------------

void InventorySelectedAssetPanel::ShowPlaceButton() {
    placeBtn->object().SetActive(CanStandOnFarm(selectedAssetDetails->category));
    // The button stays visible but can't be pressed when no unit is available or all are placed.
    // With 3 units available and places left it is active.
    placeBtn->SetInteractable(selectedAssetDetails->availableBalance > 0 && !AreAllPlaced(assetId));
}

void InventorySelectedAssetPanel::PrepareToPlace() const {
    const AssetDetails& asset = *selectedAssetDetails;
    lobbyPort.leaveLobby();
    if (IsInTutorial()) tutorialPort.endTutorialStep(TutorialAction::Chosen, "placeBtn");
    const auto* addUnit = UnitAdderFor(asset);
    // Assets without an adder are placed as objects of their own, and the method ends here.
    if (!addUnit) return PlaceAssetOnFarm(asset.objectId, asset.id, asset.name);
    (*addUnit)({.objectId = asset.objectId, .id = asset.id, .name = asset.name});
    // Reached only after a unit was added to the house or a producer.
    PanelRegistry::Close(PanelNames::BARN);
}

}  // namespace harvale
