#include "mining/station/ActiveMiningUiItem.h"

#include <fmt/format.h>

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "engine/draw/Palette.h"
#include "mining/jobs/DynamicLinkCreator.h"
#include "mining/station/HiringMiners.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveMiningUiItem, Component, assetIcon, assetName, miniGameCompletedTxt, miningStatusTxt,
                         processingTimeTxt, miningProgression, startBtn, sharingButton, cancelButton)

namespace {

/// The time until `end`, such as "1d 2h 3m 4s"; "" after it.
std::string TimeLeft(DateTime end) {
    return HV_Timer::GetLongTimeInTextFromMin((end - HV_Timer::instance()->GetCurrentTime()).Minutes());
}

}  // namespace

void ActiveMiningUiItem::OnCreate() {
    startBtn->onClick.Add([this] { HiringMiners::instance()->StartMiningConfirmation(mining); });
    cancelButton->onClick.Add([this] { HiringMiners::instance()->CancelMiningConfirmation(mining); });
    sharingButton->onClick.Add(
        [this] { return DynamicLinkCreator::CreateSharingLinkAsync(mining.jobId, mining.isPrivate); });
}

void ActiveMiningUiItem::SetupUI(const RunningMining& running) {
    mining = running;
    const RunningMining::Look look = mining.WhatItShows();
    assetName->SetText(look.name);
    ImageLoadHelper::LoadImage(look.imageUrl, assetIcon, 0, true);
    miniGameCompletedTxt->SetText(fmt::format("Mini-Games Completed: {}/{}", mining.currentStage, mining.totalStage));
    ShowStatus();
    RunCustomUpdate();
}

void ActiveMiningUiItem::ShowStatus() {
    const bool isWaiting = mining.status == RunningMining::ACTIVE,
               isRunning = mining.status == RunningMining::IN_PROGRESS;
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
    miningProgression->SetFillAmount(mining.Progress());
    if (!mining.end) return processingTimeTxt->SetText("");
    const std::string left = TimeLeft(*mining.end);
    processingTimeTxt->SetText(left.empty() ? "PROCESSING" : left + " LEFT");
}

}  // namespace harvale
