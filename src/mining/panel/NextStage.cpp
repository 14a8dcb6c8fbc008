// The next stage of a mining takes a round at the lake: the player goes himself, or hires others.

#include <fmt/format.h>

#include "core/BusyButton.h"
#include "core/HV_Timer.h"
#include "core/PopupPanel.h"
#include "engine/text/Numbers.h"
#include "mining/Miner.h"
#include "mining/panel/MiningManager.h"
#include "mining/panel/MiningPanelUi.h"
#include "mining/station/AssetMiningData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {

void MiningPanelUi::BindStagePopups() {
    playMineBtn->onClick.Add([this] {
        playPanel->Close();
        const Ref<MiningManager> manager = MiningManager::instance();
        Run(manager->PlayMining(manager->selectedActiveMine));
    });
    playHireBtn->onClick.Add([this] {
        playPanel->Close();
        Run(ShowHireMineUi());
    });
    hireSingleGameBtn->onChanged.Add([this](bool) { ShowHireOptions(); });
    hireMinersBtn->onClick.Add([this] { Run(Hire()); });
    Listen(*Miner::onTold, [this] { ShowMiner(); });
}

// --- Playing ---------------------------------------------------------------------------------------------------------

void MiningPanelUi::ShowPlayMineUi() {
    const ActiveMineCard& mine = *MiningManager::instance()->selectedActiveMine;
    playMsgTxt->SetText(fmt::format("Your miner will be assigned for {} once you complete the game",
                                    HV_Timer::GetFormatedTimeFromHours(mine.mining.hoursPerStage)));
    ShowMiner();
    playPanel->Open();
}

/// He may come home while the player looks at it.
void MiningPanelUi::ShowMiner() {
    const bool isFree = Miner::instance()->IsFree();
    playMineBtn->object().SetActive(isFree);
    playDisableMineBtn->object().SetActive(!isFree);
    playHireBtn->object().SetActive(!isFree);
}

// --- Hiring ----------------------------------------------------------------------------------------------------------

Task<> MiningPanelUi::ShowHireMineUi() {
    const Ref<ActiveMineCard> mine = MiningManager::instance()->selectedActiveMine;
    const BusyButton busy(mine->hireBtn);
    const Maybe<double> fee = co_await AssetMiningData::FeeOfStage(mine->assetId);
    if (!mine || !isOpened || MiningManager::instance()->selectedActiveMine != mine) co_return;
    if (!fee) co_return PopupPanel::Say(AssetMiningData::feeNotKnown, PopupMessageType::WARNING);
    const int games = mine->mining.StagesLeft();
    singleJobFee = *fee;
    multiJobFee = singleJobFee * games;
    hireSinglePriceTxt->SetText(NumberText(singleJobFee) + " HVX");
    hireMultiPriceTxt->SetText(FormatNumber(multiJobFee, "0.##") + " HVX");
    hireMultiGameCountTxt->SetText(fmt::format("{} Games", games));
    hireMultiGameBtn->SetInteractable(games > 1);
    hireSingleGameBtn->Set(true);
    ShowHireOptions();
    hirePanel->Open();
}

/// Only a single game can be kept for friends.
void MiningPanelUi::ShowHireOptions() {
    const bool isSingle = hireSingleGameBtn->IsOn();
    hirePrivateBtn->SetWithoutEvent(false);
    hirePrivateBtn->object().SetActive(isSingle);
    hirePublicMsgObj->SetActive(!isSingle);
}

Task<> MiningPanelUi::Hire() {
    const bool isForAll = hireMultiGameBtn->IsOn();
    if (AllAssetsData::instance()->GetAvailableBal(AssetIds::HVX) < (isForAll ? multiJobFee : singleJobFee))
        co_return PopupPanel::instance()->SetMessage("Insufficient HVX", PopupMessageType::FAILURE);
    const BusyButton busy(hireMinersBtn);
    const Ref<MiningManager> manager = MiningManager::instance();
    const Ref<ActiveMineCard> mine = manager->selectedActiveMine;
    co_await manager->HireMining(mine, hirePrivateBtn->IsOn(), isForAll);
    // The player may have gone on to another mining.
    if (HasObject() && manager->selectedActiveMine == mine) hirePanel->Close();
}

}  // namespace harvale
