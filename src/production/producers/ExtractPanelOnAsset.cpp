/*
 * Drives the card over a tapped producer. Open keeps the structure, decides whether there is
 * anything to show, and fills the card. From then on each late frame takes new figures and
 * compares them with the shown ones, to close the card, reopen the menu or fill the card again.
 * The collect button works out the cost anew and either offers to buy what is missing or hands the
 * request to the structure.
 */
#include "production/producers/ExtractPanelOnAsset.h"

#include "core/ImageLoadHelper.h"
#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Buying.h"
#include "farm/placing/AssetOptionsUi.h"
#include "farm/placing/MoveRotateInventory.h"
#include "hud/tours/AssetConsumptionOnboarding.h"
#include "production/producers/StorageStructManager.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/DetailsOf.h"
#include "session/WaysToBuy.h"

namespace harvale {
namespace {

/// The words that differ between water and power.
struct Words {
    const char *collect, *producing, *produce;
};
constexpr Words water{"COLLECT WATER", "PRODUCING WATER", "Water"};
constexpr Words power{"COLLECT POWER", "PRODUCING POWER", "Power"};

// A producer that is none of these three gets the words for power.
const Words& WordsFor(const std::string& producer) {
    const bool isWater =
        producer == AssetIds::WELL_LEVEL_1 || producer == AssetIds::SMALL_WELL || producer == AssetIds::LAKE;
    return isWater ? water : power;
}

std::string NameOf(const std::string& assetId) {
    return DetailsOf(assetId)->name;
}

void ShowPicture(const std::string& assetId, const Ref<Image>& image) {
    ImageLoadHelper::LoadImage(DetailsOf(assetId)->image, image, 0, true);
}

bool HasInBarn(const std::string& assetId) {
    return AllAssetsData::instance()->GetAvailableBal(assetId) >= 1;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(ExtractPanelOnAsset, Component, card, normalPanelUI, dontHavePanelUI, deployPanelUI,
                         availableImage, availProgressBar, availableLableText, waterAvailableCount, requirement,
                         collectToolTip, assetImg, requirementLabelText, requiredAssetBalTxt, coveredSign, avlBalColor,
                         lowBalColor, coveredColor, collect, deployDescription, dontHaveDesc, deploy, buyNow, createNow)

void ExtractPanelOnAsset::OnStart() {
    // The handlers read the structure when clicked, so they are added once and serve whichever
    // producer the card was opened for last.
    collect->onClick.Add([this] { Collect(); });
    deploy->onClick.Add([] { AssetOptionsUi::instance()->Upgrade(); });
    buyNow->onClick.Add([this] { GoAndBuy(structure->Info().id, producerWays); });
    createNow->onClick.Add([this] {
        const std::string assetId = structure->Info().id;
        AssetOptionsUi::instance()->CloseAssetOptions();
        buyingPort.mineAsset(assetId);
    });
}

// --- Coming and going ------------------------------------------------------------------------------------------------

void ExtractPanelOnAsset::Open(Ref<StorageStructure> tapped) {
    structure = tapped;
    // FillNormalView reads the storage record without a check, so a producer with units but no
    // record gets a toast instead of the card.
    if (structure->GetDeployedCount() > 0 && !structure->GetStorageCollect()) {
        PopupPanel::ShowToast("Your " + structure->Info().name +
                              " is getting ready for storage. Please come back later.");
        return Close();
    }
    if (!HasSomethingToSay()) return Close();
    // Asks for the amounts again if none have come: the reply may have got lost when the farm was loaded.
    const Ref<StorageStructManager> amounts = StorageStructManager::instance();
    if (!amounts->GetStorage(structure->Info().id)) amounts->UpdateStoragesAsync();
    // Comes before OfferHint, which reads the unit count from the figures stored here.
    Fill();
    card->ShowAt(structure->object());
    OfferHint();
}

/// Explains the cost of collecting, once for power and once for grease.
void ExtractPanelOnAsset::OfferHint() const {
    const Maybe<CollectCost> cost = Cost();
    // No hint where collecting is free or no unit stands on the farm.
    if (!cost || shown.units <= 0) return;
    const Ref<AssetConsumptionOnboarding> hint = AssetConsumptionOnboarding::instance();
    if (cost->assetId == AssetIds::POWER)
        hint->IsPowerConsumptionOnboarding(AssetType::storageStructure);
    else
        hint->IsGreaseConsumptionOnboarding(AssetType::storageStructure);
}

// With no unit on the farm, none in the barn and no way to buy one, the card has nothing to offer
// and stays closed.
bool ExtractPanelOnAsset::HasSomethingToSay() const {
    const std::string& producer = structure->Info().id;
    return structure->GetDeployedCount() > 0 || HasInBarn(producer) || CanBuy(producer, producerWays);
}

/// Keeps the card up to date. Closes the menu, and the card with it, once the farmer has been there.
void ExtractPanelOnAsset::OnLateFrame() {
    if (!IsOpen()) return;
    const Ref<AssetOptionsUi> menu = AssetOptionsUi::instance();
    // The structure is tested first, as Now reads from it. A closed menu or a layout mode other
    // than None also takes the card away.
    if (!structure || !menu->isOpened || MoveRotateInventory::instance()->mode != LayoutMode::None) return Close();
    const Figures now = Now();
    // Only the change from collecting to not collecting counts, so this needs the old figures and
    // must come before Fill replaces them.
    if (shown.isCollecting && !now.isCollecting) return menu->CloseAssetOptions();
    // Opens the menu anew for the player's first unit, which can now be placed.
    if (now.units == 0 && now.isInBarn && !shown.isInBarn)
        menu->OpenAssetOptions(structure->GetComponent<DragRotHandler>());
    // Fill also stores the new figures. Without that, the first unit in the barn would open the
    // menu again in the next frame.
    if (now != shown) Fill();
}

/// The present values for the card. While the farmer collects, the cost counts as covered: he has taken it along.
ExtractPanelOnAsset::Figures ExtractPanelOnAsset::Now() const {
    const Maybe<CollectCost> cost = Cost();
    const bool isCollecting = structure->IsCollectingResources();
    // The values follow the order of the fields in Figures. The last three are all bools, so a
    // swap would compile unnoticed.
    return {structure->GetDeployedCount(),
            structure->GetCollectedAmount(),
            structure->GetCapacity(),
            isCollecting || !cost || cost->IsCovered(),
            isCollecting,
            HasInBarn(structure->Info().id)};
}

// --- What it says ----------------------------------------------------------------------------------------------------

void ExtractPanelOnAsset::Fill() {
    shown = Now();
    const std::string& producer = structure->Info().id;
    const std::string name = NameOf(producer);
    // The three conditions exclude one another, so exactly one view is active. Units on the farm
    // count before one in the barn.
    normalPanelUI->SetActive(shown.units > 0);
    deployPanelUI->SetActive(shown.units <= 0 && shown.isInBarn);
    dontHavePanelUI->SetActive(shown.units <= 0 && !shown.isInBarn);
    if (shown.units > 0) return FillNormalView();
    deployDescription->SetText("Deploy a " + name + " To Produce " + WordsFor(producer).produce);
    deploy->SetCaption("DEPLOY " + name);
    dontHaveDesc->SetText("You Don't have a " + name);
    createNow->SetCaption("CREATE " + name);
    createNow->object().SetActive(PanelRegistry::CanOpen(PanelNames::MINING));
}

void ExtractPanelOnAsset::FillNormalView() {
    const std::string& produce = structure->GetStorageCollect()->storage.produceAsset;
    ShowPicture(produce, availableImage);
    availableLableText->SetText(NameOf(produce) + " AVAILABLE");
    waterAvailableCount->SetText(fmt::format("{}/{}", shown.waiting, shown.capacity));
    // 30 of 40 fill the bar to 0.75. A capacity of 0 leaves it empty instead of dividing by zero.
    availProgressBar->SetFillAmount(shown.capacity > 0 ? float(shown.waiting) / float(shown.capacity) : 0);
    const Maybe<CollectCost> cost = Cost();
    requirement->SetActive(bool(cost));
    collectToolTip->SetActive(!cost);
    if (cost) FillCost(*cost);

    const CollectState state = State();
    const Words& words = WordsFor(structure->Info().id);
    // State gives Buy only for a cost that isn't covered, so there is a cost to read in that case.
    // Collecting keeps the usual caption, and the busy sign marks it.
    collect->SetCaption(state == CollectState::Producing ? words.producing
                        : state == CollectState::Buy     ? "GET " + NameOf(cost->assetId)
                                                         : words.collect);
    collect->SetBusy(state == CollectState::Collecting);
    collect->SetInteractable(state != CollectState::Producing);
}

// The colours follow the shown figures and not a new check of the cost, so that a cost the farmer
// has taken along stays marked as covered.
void ExtractPanelOnAsset::FillCost(const CollectCost& cost) {
    ShowPicture(cost.assetId, assetImg);
    requirementLabelText->SetText(NameOf(cost.assetId) + " REQUIRED");
    requiredAssetBalTxt->SetText(NumberText(cost.amount));
    requiredAssetBalTxt->SetColor(shown.isCovered ? avlBalColor : lowBalColor);
    coveredSign->SetIcon(shown.isCovered ? "check" : "alert");
    coveredSign->SetColor(shown.isCovered ? coveredColor : lowBalColor);
}

// The order decides: a collect under way comes before an empty store, and an empty store before a
// missing cost. An uncovered cost that can't be bought gives Collect, and the click then explains
// what is missing. A free collect counts as covered, so the cost isn't read when there is none.
ExtractPanelOnAsset::CollectState ExtractPanelOnAsset::State() const {
    if (shown.isCollecting) return CollectState::Collecting;
    if (shown.waiting < 1) return CollectState::Producing;
    const Maybe<CollectCost> cost = Cost();
    return shown.isCovered || !CanBuy(cost->assetId, producerWays) ? CollectState::Collect : CollectState::Buy;
}

// --- The button ------------------------------------------------------------------------------------------------------

void ExtractPanelOnAsset::Collect() {
    // Serves the Buy state too: its cost isn't covered, so the click ends in the offer. The cost
    // is worked out anew, as more may have come in since the card was filled.
    const Maybe<CollectCost> cost = Cost();
    if (cost && !cost->IsCovered()) return cost->OfferToBuy(structure->Info().id);
    structure->RequestCollectResources();
}

}  // namespace harvale
