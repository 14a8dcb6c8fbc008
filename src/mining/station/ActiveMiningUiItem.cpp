#include "mining/station/ActiveMiningUiItem.h"

#include <fmt/format.h>

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "engine/draw/Palette.h"
#include "mining/jobs/DynamicLinkCreator.h"
#include "mining/station/ActiveAssetMiningData.h"
#include "mining/station/HiringMiners.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveMiningUiItem, Component, assetIcon, assetName, miniGameCompletedTxt, miningStatusTxt,
                         processingTimeTxt, miningProgression, startBtn, sharingButton, cancelButton)

namespace {

using Data = ActiveAssetMiningData;

}  // namespace

void ActiveMiningUiItem::OnCreate() {
    startBtn->onClick.Add([this] { HiringMiners::instance()->StartMiningConfirmation(mining); });
    cancelButton->onClick.Add([this] { HiringMiners::instance()->CancelMiningConfirmation(mining); });
    sharingButton->onClick.Add(
        [this] { Run(DynamicLinkCreator::CreateSharingLinkAsync(mining.jobId, mining.isPrivate)); });
}

void ActiveMiningUiItem::SetupUI(const ActiveMiningData& data) {
    mining = data;
    startTime = HV_Timer::ServerDate(data.updated_at);
    endTime = HV_Timer::ServerDate(data.end_at);
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(data.asset_id);
    assetName->SetText(asset ? asset->name : data.asset_id);
    if (asset) ImageLoadHelper::LoadImage(asset->image, assetIcon, 0, true);
    miniGameCompletedTxt->SetText(fmt::format("Mini-Games Completed: {}/{}", data.current_stage, data.total_stage));
    ShowStatus();
    RunCustomUpdate();
}

void ActiveMiningUiItem::ShowStatus() {
    const bool isWaiting = mining.status == Data::STATUS_ACTIVE, isRunning = mining.status == Data::STATUS_IN_PROGRESS;
    startBtn->object().SetActive(isWaiting && !mining.isJob);
    sharingButton->object().SetActive(isWaiting && mining.isJob);
    cancelButton->object().SetActive(isWaiting && mining.isJob);
    processingTimeTxt->object().SetActive(isRunning);
    miningProgression->SetColor(Palette::Get(isRunning ? "marigold" : "barley"));
    const char* status = isWaiting   ? (mining.isJob ? "Job Posted" : "Ready")
                         : isRunning ? "In Progress"
                                     : "Job Accepted";
    miningStatusTxt->SetText(std::string("Status : ") + status);
}

void ActiveMiningUiItem::RunCustomUpdate() {
    const bool isRunning = mining.status == Data::STATUS_IN_PROGRESS && startTime && endTime;
    const double stageMinutes = mining.time_req_per_stage * 60.0, total = stageMinutes * mining.total_stage;
    const int stagesDone = mining.status == Data::STATUS_IN_PROGRESS ? mining.current_stage - 1 : mining.current_stage;
    const double ofStage = isRunning ? HV_Timer::instance()->GetActivityTimeConsumedInMin(*startTime) : 0;
    miningProgression->SetFillAmount(total > 0 ? float((stagesDone * stageMinutes + ofStage) / total) : 0);
    if (!isRunning) return processingTimeTxt->SetText("");
    const std::string left = Data::GetActiveMiningTimeFormatted(*endTime);
    processingTimeTxt->SetText(left.empty() ? "PROCESSING" : left + " LEFT");
}

}  // namespace harvale
