#include "mining/station/HiringMiners.h"

#include <fmt/format.h>

#include "core/BusyButton.h"
#include "core/HV_Timer.h"
#include "core/PopupPanel.h"
#include "core/constants/SceneNames.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/host/Services.h"
#include "engine/scene/World.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Numbers.h"
#include "mining/HandOffs.h"
#include "mining/jobs/DynamicLinkCreator.h"
#include "mining/station/ActiveMiningUi.h"
#include "mining/station/AssetMiningData.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "session/AllAssetsData.h"
#include "session/Deeds.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HiringMiners, Component, startMineConfirmWindow, hireOptionsPanel, hireForOneConfirmWindow,
                         hireForAllPanel, jobPostAcknoledgeWindow, jobShareDisclaimerPopup, cancelMineConfirmWindow,
                         startMineConfirmMsgTxt, hireOptionsConfirmMessage, assignBtn, hireBtn, minerStatusObj,
                         hireForOneBtn, hireForAllBtn, hireForOneConfirmTitleTxt, hireForOneConfirmMsgTxt,
                         hireForAllTitleTxt, hireForAllConfirmMessage, hireForOnePayBtn, hireForAll_payBtn,
                         privateJobToggle, jobShareDisclaimerToggle, okayBtn, shareBtn, jobShareDisclaimerOkayBtn,
                         cancelBtn)

namespace {

void ReloadList() {
    if (ActiveMiningUi::exists()) Run(ActiveMiningUi::instance()->FetchActiveMining());
}

}  // namespace

void HiringMiners::OnStart() {
    assignBtn->onClick.Add([this] { Run(SelfMine()); });
    hireBtn->onClick.Add([this] { OpenHireOptionPanel(); });
    hireForOneBtn->onClick.Add([this] { Run(HireForOneConfirmation()); });
    hireForAllBtn->onClick.Add([this] { Run(HireForAllConfirmation()); });
    hireForOnePayBtn->onClick.Add([this] { Run(HireMiner(false)); });
    hireForAll_payBtn->onClick.Add([this] { Run(HireMiner(true)); });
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
    cancelBtn->onClick.Add([this] { Run(CancelMining()); });
}

void HiringMiners::ClosePopups() {
    for (const Ref<Panel>& popup : {startMineConfirmWindow, hireOptionsPanel, hireForOneConfirmWindow, hireForAllPanel,
                                    jobPostAcknoledgeWindow, jobShareDisclaimerPopup, cancelMineConfirmWindow}) {
        popup->Close();
    }
}

// --- The player's own miner ------------------------------------------------------------------------------------------

void HiringMiners::StartMiningConfirmation(const ActiveMiningData& mining) {
    chosen = mining;
    startMineConfirmMsgTxt->SetText(
        fmt::format("On successfully completing the mini-game,your miner will be assigned to the job for {}hrs. ",
                    mining.time_req_per_stage));
    assignBtn->object().SetActive(*HandOffs::isAvatarAvailable);
    minerStatusObj->SetActive(!*HandOffs::isAvatarAvailable);
    startMineConfirmWindow->Open();
}

Task<> HiringMiners::SelfMine() {
    const BusyButton busy(assignBtn);
    const ActiveMiningData mining = chosen;
    const MineableAssetData* asset = AssetMiningData::Find(mining.asset_id);
    // An asset that left the list meanwhile is played for all the same.
    const double hours = asset ? asset->details.stageTime : mining.time_req_per_stage;
    const double fee = asset ? asset->details.stageFee : 0;
    const auto reply = co_await HV_Requests::instance()->StartSelfMining(mining.id);
    if (!reply.success || !reply.result) co_return ShowFailure(reply);
    if (!HasObject() || !startMineConfirmWindow->isOpened) co_return;  // the player has changed his mind
    HandOffs::AddTask(true, reply.result->id, hours, fee);
    World::Get().LoadSceneInBackground(FisihingSignPanelConst::FISHING_SCENE);
}

// --- Hired miners ----------------------------------------------------------------------------------------------------

void HiringMiners::OpenHireOptionPanel() {
    startMineConfirmWindow->Close();
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(chosen.asset_id);
    hireOptionsConfirmMessage->SetText(
        fmt::format("Assign all the mini-games of {} mining to other miners?", asset ? asset->name : chosen.asset_id));
    hireOptionsPanel->Open();
}

Task<Maybe<double>> HiringMiners::FeeOfStage(Ref<Button> tapped) {
    const BusyButton busy(tapped);
    const Maybe<double> fee = co_await AssetMiningData::FeeOfStage(chosen.asset_id);
    if (!HasObject() || !hireOptionsPanel->isOpened) co_return std::nullopt;
    hireOptionsPanel->Close();
    if (!fee) PopupPanel::Say(AssetMiningData::feeNotKnown, PopupMessageType::WARNING);
    co_return fee;
}

Task<> HiringMiners::HireForOneConfirmation() {
    const Maybe<double> fee = co_await FeeOfStage(hireForOneBtn);
    if (!fee) co_return;
    hireForOneConfirmTitleTxt->SetText(fmt::format("Pay {} HVX to hire a miner?", NumberText(*fee)));
    hireForOneConfirmMsgTxt->SetText(
        fmt::format("The mini-game will be assigned to another player miner for {} HVX.", NumberText(*fee)));
    hireForOnePayBtn->SetCaption(fmt::format("Pay {} HVX", NumberText(*fee)));
    hireForOneConfirmWindow->Open();
}

Task<> HiringMiners::HireForAllConfirmation() {
    const Maybe<double> feeOfStage = co_await FeeOfStage(hireForAllBtn);
    if (!feeOfStage) co_return;
    const std::string fee = NumberText(*feeOfStage * (chosen.total_stage - chosen.current_stage));
    hireForAllTitleTxt->SetText(fmt::format("Pay {} HVX to hire a miner?", fee));
    hireForAllConfirmMessage->SetText(fmt::format(
        "All mini-games for {} mining will be assigned to other palyer's miner for {} HVX.", chosen.asset_id, fee));
    hireForAll_payBtn->SetCaption(fmt::format("Pay {} HVX", fee));
    privateJobToggle->Set(false);  // it belongs to the other window: nobody would see these jobs
    hireForAllPanel->Open();
}

Task<> HiringMiners::HireMiner(bool isForAll) {
    const BusyButton busy(isForAll ? hireForAll_payBtn : hireForOnePayBtn);
    const ActiveMiningData mining = chosen;
    const bool isPrivate = privateJobToggle->IsOn();
    const auto reply =
        co_await HV_Requests::instance()->PostMiningJob(mining.id, mining.current_stage + 1, isPrivate, isForAll);
    const bool isPosted = reply.success && reply.result;
    if (!isPosted) ShowFailure(reply);
    if (isPosted)
        TellDeed({Deed::JobPosted, mining.asset_id, isForAll ? double(mining.total_stage - mining.current_stage) : 1});
    if (!HasObject()) co_return;
    ReloadList();
    if (chosen.id != mining.id) co_return;  // the player has gone on to another one
    hireForOneConfirmWindow->Close();
    hireForAllPanel->Close();
    if (!isPosted) co_return;
    privateJobToggle->Set(false);
    postedJob = reply.result->id;
    isPostedJobPrivate = isPrivate;
    jobPostAcknoledgeWindow->Open();
}

void HiringMiners::ShareJob() {
    jobPostAcknoledgeWindow->Close();
    Run(DynamicLinkCreator::CreateSharingLinkAsync(postedJob, isPostedJobPrivate));
}

// --- Taking a job back -----------------------------------------------------------------------------------------------

void HiringMiners::CancelMiningConfirmation(const ActiveMiningData& mining) {
    chosen = mining;
    cancelMineConfirmWindow->Open();
}

Task<> HiringMiners::CancelMining() {
    const BusyButton busy(cancelBtn);
    const int mining = chosen.id;
    const auto reply = co_await HV_Requests::instance()->CancelMiningJob(mining, chosen.current_stage + 1);
    if (!reply.success) ShowFailure(reply);
    if (!HasObject()) co_return;
    if (chosen.id == mining) cancelMineConfirmWindow->Close();
    ReloadList();
}

}  // namespace harvale
