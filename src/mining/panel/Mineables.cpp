// What can be mined: extracts and goods for HVX, and assets. Beside the cards a pane tells of the chosen one.

#include "core/HV_Timer.h"
#include "core/ports/ShownFarm.h"
#include "engine/text/Numbers.h"
#include "mining/panel/FillCards.h"
#include "mining/panel/MiningManager.h"
#include "mining/panel/MiningPanelUi.h"
#include "session/LoadGameData.h"

namespace harvale {

/// As the loader has them.
void MiningPanelUi::ShowMineables() {
    SetupHvxMineables();
    SetupProAssetMineables();
    SetupAssetMineables();
}

/// Costs may have changed. A list that can't be had leaves what was there; the practice farm has all on the device.
Task<> MiningPanelUi::RefreshData() {
    Task<bool> minings = ActiveAssetMiningData::instance()->LoadAll();
    if (shownFarm == FarmType::ROSE_FARM) co_return ShowMineables();
    const Ref<LoadGameData> loader = LoadGameData::instance();
    Task<bool> proAssets = loader->LoadGcAssets(), assets = loader->LoadMineableAssetList();
    co_await loader->LoadGcExtracts();
    if (HasObject()) SetupHvxMineables();
    co_await proAssets;
    if (HasObject()) SetupProAssetMineables();
    co_await assets;
    co_await minings;
}

// --- For HVX ---------------------------------------------------------------------------------------------------------

void MiningPanelUi::SetupHvxMineables() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    difficulty = loader->difficulty;
    networkTimeRequired = loader->timeRequiredForExtractsConversion;
    samc_ndTxt->SetText("Network Difficulty : " + NumberText(difficulty));
    samc_ntTxt->SetText("Network Time : " + HV_Timer::GetShortTimeInMinTextFromHours(networkTimeRequired));
    constexpr std::string_view file = "mining/panel/HvxMineCard";
    FillCards(hvxMineableList, *loader->GetGcExtracts(), file, hvxMiningCardsContentHolder);
    FillCards(hvxMineableList, *loader->GetCraftableItemConfig(), file, hvxMiningCardsContentHolder);
    UpdateFilter();
    if (selectedAssetToMineHvxPanel->object().IsActiveSelf()) selectedAssetToMineHvxPanel->Refresh();
}

void MiningPanelUi::ShowHvxMineUi(Ref<HvxMineCard> card) {
    selectedAssetToMineHvxPanel->Show(*card);
}

void MiningPanelUi::HideHvxMineUi() {
    selectedAssetToMineHvxPanel->object().SetActive(false);
    hvxMiningCardsContentHolder->GetComponent<ToggleGroup>()->SetAllOff(false);
}

// --- Assets ----------------------------------------------------------------------------------------------------------

void MiningPanelUi::SetupProAssetMineables() {
    ShowAssetMineables(*LoadGameData::instance()->GetGcAssets());
}

void MiningPanelUi::SetupAssetMineables() {
    ShowAssetMineables(*LoadGameData::instance()->GetMinableAssets());
}

/// The costs that the pane shows are those that are sent.
template <class Asset>
void MiningPanelUi::ShowAssetMineables(const std::vector<Asset>& assets) {
    FillCards(assetMineableList, assets, "mining/panel/AssetMineCard", assetsMiningCardsContentHolder);
    UpdateFilter();
    if (selectedAssetToMinePanel->object().IsActiveSelf())
        ShowAssetMineUi(MiningManager::instance()->selectedAssetMine);
}

Ref<AssetMineCard> MiningPanelUi::CardOf(const std::string& assetId) const {
    for (const Ref<AssetMineCard>& card : assetMineableList) {
        if (card->assetId == assetId) return card;
    }
    return nullptr;
}

void MiningPanelUi::ShowAssetMineUi(Ref<AssetMineCard> card) {
    selectedAssetToMinePanel->Show(*card);
}

void MiningPanelUi::HideAssetMineUi() {
    selectedAssetToMinePanel->object().SetActive(false);
    assetsMiningCardsContentHolder->GetComponent<ToggleGroup>()->SetAllOff(false);
}

}  // namespace harvale
