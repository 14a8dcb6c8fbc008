#include "mining/station/HiringMiners.h"

#include <fmt/format.h>

#include "core/PopupPanel.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Numbers.h"
#include "mining/ActiveAssetMiningData.h"
#include "mining/Miner.h"
#include "mining/Minings.h"
#include "mining/jobs/DynamicLinkCreator.h"
#include "mining/station/AssetMiningData.h"
#include "mining/station/GcConvertionUi.h"
#include "server/ShowFailure.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HiringMiners, Component, startMineConfirmWindow, hireOptionsPanel, hireForOneConfirmWindow,
                         hireForAllPanel, jobPostAcknoledgeWindow, jobShareDisclaimerPopup, cancelMineConfirmWindow,
                         startMineConfirmMsgTxt, hireOptionsConfirmMessage, assignBtn, hireBtn, minerStatusObj,
                         hireForOneBtn, hireForAllBtn, hireForOneConfirmTitleTxt, hireForOneConfirmMsgTxt,
                         hireForAllTitleTxt, hireForAllConfirmMessage, hireForOnePayBtn, hireForAll_payBtn,
                         privateJobToggle, jobShareDisclaimerToggle, okayBtn, shareBtn, jobShareDisclaimerOkayBtn,
                         cancelBtn)

void HiringMiners::OnStart() {
    assignBtn->onClick.Add([this] { return SelfMine(); });
    hireBtn->onClick.Add([this] { OpenHireOptionPanel(); });
    hireForOneBtn->onClick.Add([this] { return HireForOneConfirmation(); });
    hireForAllBtn->onClick.Add([this] { return HireForAllConfirmation(); });
    hireForOnePayBtn->onClick.Add([this] { return HireMiner(false); });
    hireForAll_payBtn->onClick.Add([this] { return HireMiner(true); });
    okayBtn->onClick.Add([this] { jobPostAcknoledgeWindow->Close(); });
    shareBtn->onClick.Add([this] {
        const bool isKnown = Services::Settings().GetInteger(StoredSettingsConst::JOB_SHARE_DISCLAIMER) == 1;
        isKnown ? ShareJob() : jobShareDisclaimerPopup->Open();
    });
    jobShareDisclaimerOkayBtn->onClick.Add([this] {
        Services::Settings().SetInteger(StoredSettingsConst::JOB_SHARE_DISCLAIMER, jobShareDisclaimerToggle->IsOn());
        jobShareDisclaimerPopup->Close();
        ShareJob();
    });
    cancelBtn->onClick.Add([this] { return CancelMining(); });
    Listen(*Miner::onTold, [this] { ShowMiner(); });
}

void HiringMiners::ClosePopups() {
    for (const Ref<Panel>& popup : {startMineConfirmWindow, hireOptionsPanel, hireForOneConfirmWindow, hireForAllPanel,
                                    jobPostAcknoledgeWindow, jobShareDisclaimerPopup, cancelMineConfirmWindow}) {
        popup->Close();
    }
}

// --- The player's own miner ------------------------------------------------------------------------------------------

void HiringMiners::StartMiningConfirmation(const RunningMining& mining) {
    chosen = mining;
    startMineConfirmMsgTxt->SetText(
        fmt::format("On successfully completing the mini-game,your miner will be assigned to the job for {}hrs. ",
                    mining.hoursPerStage));
    ShowMiner();
    startMineConfirmWindow->Open();
}

void HiringMiners::ShowMiner() {
    assignBtn->object().SetActive(Miner::instance()->IsFree());
    minerStatusObj->SetActive(!Miner::instance()->IsFree());
}

Task<> HiringMiners::SelfMine() {
    const RunningMining mining = chosen;
    const auto reply = co_await Minings::Play(mining);
    if (!reply.success || !reply.result) co_return ShowFailure(reply);
    if (!HasObject() || !startMineConfirmWindow->isOpened) co_return;  // the player has closed the popup meanwhile
    Minings::GoToLake(mining, *reply.result);
}

// --- Hired miners ----------------------------------------------------------------------------------------------------

void HiringMiners::OpenHireOptionPanel() {
    startMineConfirmWindow->Close();
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(chosen.assetId);
    hireOptionsConfirmMessage->SetText(
        fmt::format("Assign all the mini-games of {} mining to other miners?", asset ? asset->name : chosen.assetId));
    hireOptionsPanel->Open();
}

Task<Maybe<Decimal>> HiringMiners::FeeOfStage() {
    const Maybe<Decimal> fee = co_await AssetMiningData::FeeOfStage(chosen.assetId);
    if (!HasObject() || !hireOptionsPanel->isOpened) co_return std::nullopt;
    hireOptionsPanel->Close();
    if (!fee) PopupPanel::ShowToast(AssetMiningData::feeNotKnown);
    co_return fee;
}

Task<> HiringMiners::HireForOneConfirmation() {
    const Maybe<Decimal> fee = co_await FeeOfStage();
    if (!fee) co_return;
    hireForOneConfirmTitleTxt->SetText(fmt::format("Pay {} HVX to hire a miner?", NumberText(*fee)));
    hireForOneConfirmMsgTxt->SetText(
        fmt::format("The mini-game will be assigned to another player miner for {} HVX.", NumberText(*fee)));
    hireForOnePayBtn->SetCaption(fmt::format("Pay {} HVX", NumberText(*fee)));
    hireForOneConfirmWindow->Open();
}

Task<> HiringMiners::HireForAllConfirmation() {
    const Maybe<Decimal> feeOfStage = co_await FeeOfStage();
    if (!feeOfStage) co_return;
    const std::string fee = NumberText(*feeOfStage * chosen.StagesLeft());
    hireForAllTitleTxt->SetText(fmt::format("Pay {} HVX to hire a miner?", fee));
    hireForAllConfirmMessage->SetText(fmt::format(
        "All mini-games for {} mining will be assigned to other palyer's miner for {} HVX.", chosen.assetId, fee));
    hireForAll_payBtn->SetCaption(fmt::format("Pay {} HVX", fee));
    privateJobToggle->Set(false);  // for a single job only: nobody would find these jobs if they were private
    hireForAllPanel->Open();
}

Task<> HiringMiners::HireMiner(bool isForAll) {
    const RunningMining mining = chosen;
    const Response reply = co_await Minings::Hire(mining, privateJobToggle->IsOn(), isForAll);
    if (!reply.success) ShowFailure(reply);
    if (!HasObject() || !chosen.IsSame(mining)) co_return;  // the player has chosen another mining meanwhile
    hireForOneConfirmWindow->Close();
    hireForAllPanel->Close();
    if (!reply.success) co_return;
    PopupPanel::HideToast();  // message about a failed attempt
    privateJobToggle->Set(false);
    if (GcConvertionUi::instance()->isOpened) jobPostAcknoledgeWindow->Open();
}

void HiringMiners::ShareJob() {
    jobPostAcknoledgeWindow->Close();
    const RunningMining* mining = ActiveAssetMiningData::instance()->Find(chosen);
    if (!mining || !mining->isJob) return PopupPanel::ShowToast("Another player has taken this job already.");
    Run(DynamicLinkCreator::CreateSharingLinkAsync(mining->jobId, mining->isPrivate));
}

// --- Taking a job back -----------------------------------------------------------------------------------------------

void HiringMiners::CancelMiningConfirmation(const RunningMining& mining) {
    chosen = mining;
    cancelMineConfirmWindow->Open();
}

Task<> HiringMiners::CancelMining() {
    const RunningMining mining = chosen;
    const Response reply = co_await Minings::Cancel(mining);
    if (!reply.success) ShowFailure(reply);
    if (HasObject() && chosen.IsSame(mining)) cancelMineConfirmWindow->Close();
}

}  // namespace harvale
