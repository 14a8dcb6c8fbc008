#include "mining/panel/MiningPanelUi.h"

#include "core/PanelRegistry.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/constants/FeatureIdConst.h"
#include "core/constants/PanelNames.h"
#include "core/ports/ShownFarm.h"
#include "farm/placing/AssetOptionsUi.h"
#include "hud/tours/Tours.h"
#include "mining/panel/MiningManager.h"
#include "mining/panel/MiningNotes.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MiningPanelUi, Panel, hvxMiningV1Enabled, hvxMiningV2Enabled, shMiningEnabled,
                         assetMiningEnabled, tabButtons, tabViews, titleHolders, tab, miningMaintenanceHolder,
                         loadingPanel, hvxMineables, assetMineables, activeMiningView, stagePopups, filterOptionsHolder,
                         titles, filterView, searchView, filterBtn, searchBtn, filterBtns, searchField, searchClearBtn,
                         noSearchFoundMsgs)

RegisteredPanel MiningPanelUi::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.codes = {{BillboardPanelCodeConst::HVX_MINING, [this] { OpenHvxMining(); }},
                   {BillboardPanelCodeConst::ASSET_MINING, [this] { OpenAssetMining(); }},
                   {BillboardPanelCodeConst::HVX_ASSETS_MINING, [this] { OpenAssetMining(); }},
                   {BillboardPanelCodeConst::SEED_MINING, [this] { OpenSeedMining(); }},
                   {BillboardPanelCodeConst::MYSTERY_BOXES, [this] { OpenMysteryBoxes(); }}};
    return entry;
}

void MiningPanelUi::OnStart() {
    for (size_t i = 0; i < tabButtons.size(); ++i) {
        tabButtons[i]->onChosen.Add([this, i] { SwitchTab(Tab(i)); });
    }
    BindFilters();
    if (!LoadGameData::exists()) return;
    ReadFeatures();
    Listen(LoadGameData::instance()->onMineableListLoad, [this] { assetMineables->Fill(); });
    Listen(*ActiveAssetMiningData::onListed, [this](ActiveAssetMiningData::ListOf list) { FollowMinings(list); });
    hvxMineables->onFilled.Add([this] { UpdateFilter(); });
    assetMineables->onFilled.Add([this] { UpdateFilter(); });
    hvxMineables->Fill();
    assetMineables->Fill();
    Run(ActiveAssetMiningData::instance()->LoadAll());
}

/// Reads which kinds of mining are enabled: none on other players' farms, all on the practice farm.
void MiningPanelUi::ReadFeatures() {
    const auto isOn = [](const char* feature) {
        return shownFarm == FarmType::ROSE_FARM ||
               (shownFarm == FarmType::PLAYER_FARM &&
                LoadGameData::instance()->IsFeatureEnabledForCurrentPlatform(feature));
    };
    hvxMiningV1Enabled = isOn(FeatureIdConst::FEATURE_HVX_MINING_V1);
    hvxMiningV2Enabled = isOn(FeatureIdConst::FEATURE_HVX_MINING_V2);
    shMiningEnabled = isOn(FeatureIdConst::FEATURE_SH_MINING);
    assetMiningEnabled = isOn(FeatureIdConst::FEATURE_ASSET_MINING);
}

// --- Opening and closing ---------------------------------------------------------------------------------------------

void MiningPanelUi::OpenAt(Tab next, FilterType filter) {
    Open();
    tabButtons[size_t(next)]->Set(true);
    ResetFilters();
    if (filter == FilterType::NONE) return;
    filterBtn->Set(true);
    filterBtns[size_t(filter) - 1]->Set(true);
}

void MiningPanelUi::OpenFromInfoPanel(const std::string& assetId) {
    OpenAssetMining();
    assetMineables->Choose(assetId);
}

void MiningPanelUi::OnOpened() {
    if (AssetOptionsUi::exists()) AssetOptionsUi::instance()->CloseAssetOptions();
    PanelRegistry::Close(PanelNames::SHED_FEEDING);
    tabButtons[size_t(Tab::HVX)]->SetWithoutEvent(true);
    SwitchTab(Tab::HVX);
    AskForCosts();
    Run(ActiveAssetMiningData::instance()->LoadAll());
}

void MiningPanelUi::AskForCosts() {
    Run(hvxMineables->Refresh());
    Run(assetMineables->Refresh());
}

void MiningPanelUi::OnClosing() {
    MiningNotes::instance()->Close();
    stagePopups->Close();
    for (const char* tour : {"HvxMineOnboard", "AssetMineOnboard"}) Tours::Close(tour);
}

void MiningPanelUi::OnHidden() {
    ResetFilters();
    ClosePanes();
}

// --- Tabs ------------------------------------------------------------------------------------------------------------

void MiningPanelUi::SwitchTab(Tab next) {
    ResetFilters();
    tab = next;
    for (size_t i = 0; i < tabViews.size(); ++i) tabViews[i]->SetActive(i == size_t(tab) && !IsPaused(tab));
    for (size_t i = 0; i < titleHolders.size(); ++i) titleHolders[i]->SetActive(i == size_t(tab) && !IsPaused(tab));
    miningMaintenanceHolder->SetActive(IsPaused(tab));
    filterOptionsHolder->SetActive(!IsPaused(tab) && tab != Tab::MYSTERY_BOX);
    UpdateFilter();
    StartRoutine(OpenTour());
}

bool MiningPanelUi::IsPaused(Tab of) const {
    if (of == Tab::HVX) return shownFarm == FarmType::PLAYER_FARM && !(hvxMiningV1Enabled && hvxMiningV2Enabled);
    return of == Tab::ASSETS && !(shMiningEnabled && assetMiningEnabled);
}

/// Opens the page's tour, unless the player leaves the page within 0.2 s.
Routine MiningPanelUi::OpenTour() {
    constexpr double secondsToPass = 0.2;
    const Tab opened = tab;
    co_await Seconds(secondsToPass);
    if (!isOpened || tab != opened || IsPaused(opened)) co_return;
    if (opened == Tab::HVX) Tours::Open("HvxMineOnboard");
    if (opened == Tab::ASSETS) Tours::Open("AssetMineOnboard");
}

void MiningPanelUi::ClosePanes() {
    hvxMineables->selectedAssetToMineHvxPanel->Close();
    assetMineables->selectedAssetToMinePanel->Close();
}

void MiningPanelUi::LeavePane(Ref<Component> card) {
    const Ref<MiningManager> manager = MiningManager::instance();
    const bool isHvxPane =
        hvxMineables->selectedAssetToMineHvxPanel->object().IsActive() && card == manager->selectedHvxMine;
    const bool isAssetPane =
        assetMineables->selectedAssetToMinePanel->object().IsActive() && card == manager->selectedAssetMine;
    if (!isOpened || !card || !(isHvxPane || isAssetPane)) return;
    ClosePanes();
    OpenAt(Tab::ACTIVE);
}

// --- Running minings -------------------------------------------------------------------------------------------------

void MiningPanelUi::FollowMinings(ActiveAssetMiningData::ListOf list) {
    activeMiningView->Show(list);
    UpdateFilter();
    if (list != ActiveAssetMiningData::HVX) return;
    const size_t count = ActiveAssetMiningData::instance()->Minings(list).size();
    OnActiveMiningHVXStatus->Raise(count > 0, int(count), "HVX");
}

void MiningPanelUi::RemoveCollectedMineCard(Ref<ActiveMineCard> card) {
    ActiveAssetMiningData::instance()->Remove(card->mining);
}

bool MiningPanelUi::IsHvxMiningRunning() const {
    return !ActiveAssetMiningData::instance()->Minings(ActiveAssetMiningData::HVX).empty();
}

// --- In front of it --------------------------------------------------------------------------------------------------

void MiningPanelUi::ShowPlayMineUi() {
    stagePopups->OfferToPlay(*MiningManager::instance()->selectedActiveMine);
}

void MiningPanelUi::ShowHireMineUi() {
    Run(stagePopups->OfferToHire(MiningManager::instance()->selectedActiveMine));
}

}  // namespace harvale
