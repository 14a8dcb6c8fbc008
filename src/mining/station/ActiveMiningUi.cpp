#include "mining/station/ActiveMiningUi.h"

#include "core/Cover.h"
#include "core/ports/ShownFarm.h"
#include "hud/Lift.h"
#include "hud/tours/OnBoardingHandler.h"
#include "hud/tours/Tours.h"
#include "mining/station/ActiveAssetMiningData.h"
#include "mining/station/ActiveHVXMiningItem.h"
#include "mining/station/ActiveMiningUiItem.h"
#include "mining/station/GcConvertionUi.h"
#include "mining/station/HiringMiners.h"
#include "server/HV_Requests.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveMiningUi, Component, activeHVXMiningTabButton, activeAssetsButton, activeHVXMinings,
                         activeAssetMinings, loadingPanel, hvxLoader, networkError, assetsMissing)

void ActiveMiningUi::OnStart() {
    networkError->onRetry.Add([this] { Run(LoadActiveHVXMinings()); });
    assetsMissing->onRetry.Add([this] { Run(FetchActiveMining()); });
    if (const auto tour = HVXMiningOnBoardingHandler::instance()) tour->Add(*this, 3);
    Listen(*ActiveAssetMiningData::OnActiveMiningAssetCompleted,
           [this](int mineId) { OnAssetMiningCompleted(mineId); });
}

void ActiveMiningUi::OnEnable() {
    const bool isShownByTour = Tours::IsRunning("AssetMiningOnboarding");  // which leads on at once
    (isShownByTour ? activeAssetsButton : activeHVXMiningTabButton)->Set(true);
    networkError->Reset();
    assetsMissing->Reset();
    if (!isShownByTour) Run(FetchActiveMining());
    Run(LoadActiveHVXMinings());
    StartRoutine(MoveBars());
}

void ActiveMiningUi::OnDisable() {
    if (HiringMiners::exists()) HiringMiners::instance()->ClosePopups();
}

/// Ends with the page.
Routine ActiveMiningUi::MoveBars() {
    while (true) {
        co_await Seconds(1);
        for (const auto& row : object().GetComponentsInChildren<ActiveMiningUiItem>()) row->RunCustomUpdate();
        for (const auto& row : object().GetComponentsInChildren<ActiveHVXMiningItem>()) row->ShowTime();
    }
}

// --- Lists -----------------------------------------------------------------------------------------------------------

Task<> ActiveMiningUi::FetchActiveMining() {
    assetsMissing->Hide();
    const Cover cover(loadingPanel);
    const Maybe<std::vector<ActiveMiningData>> minings =
        co_await ActiveAssetMiningData::instance()->FetchActiveAssetMiningList();
    if (!HasObject()) co_return;
    activeAssetMinings->object().SetActive(bool(minings));
    minings ? ShowAssetMinings(*minings) : assetsMissing->Show();
}

void ActiveMiningUi::ShowAssetMinings(const std::vector<ActiveMiningData>& minings) {
    activeAssetMinings->Show<ActiveMiningUiItem>(
        minings, [](ActiveMiningUiItem& row, const ActiveMiningData& mining) { row.SetupUI(mining); });
}

void ActiveMiningUi::OnAssetMiningCompleted(int mineId) {
    for (const auto& row : object().GetComponentsInChildren<ActiveMiningUiItem>()) {
        if (row->ActiveAssetID() == mineId) row->object().SetActive(false);
    }
}

Task<> ActiveMiningUi::LoadActiveHVXMinings() {
    if (shownFarm != FarmType::PLAYER_FARM) co_return;
    networkError->Hide();
    const Cover cover(hvxMinings.empty() ? Ref<GameObject>(hvxLoader) : nullptr);
    const auto reply = co_await HV_Requests::instance()->GetActiveHVXMiningsStatus();
    if (!reply.success) Log::Error("{}", reply.statusMessage);
    if (!HasObject()) co_return;
    activeHVXMinings->object().SetActive(reply.success);
    if (!reply.success) co_return networkError->Show();
    hvxMinings = reply.result ? *reply.result : std::vector<ActiveHVXMiningData>();
    ShowHVXMinings();
}

void ActiveMiningUi::ShowHVXMinings() {
    activeHVXMinings->Show<ActiveHVXMiningItem>(
        hvxMinings, [](ActiveHVXMiningItem& row, const ActiveHVXMiningData& mining) { row.SetupUI(mining); });
}

void ActiveMiningUi::RemoveHVXMining(const ActiveHVXMiningData& mining) {
    std::erase_if(hvxMinings,
                  [&](const ActiveHVXMiningData& one) { return one.id == mining.id && one.type == mining.type; });
    ShowHVXMinings();
}

// --- The tour --------------------------------------------------------------------------------------------------------

Routine ActiveMiningUi::PrepareOnBoardingScreen() {
    co_await NextFrame();
}

void ActiveMiningUi::UpdateScreen() {
    LiftElement(activeHVXMiningTabButton->object());
}

Routine ActiveMiningUi::OnBoardingAction() {
    co_await NextFrame();
    DropElement(activeHVXMiningTabButton->object());
    GcConvertionUi::instance()->OpenExtractGcConversion();
}

}  // namespace harvale
