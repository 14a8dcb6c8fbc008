#include "mining/station/ActiveHVXMiningItem.h"

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "engine/text/Numbers.h"
#include "mining/Minings.h"
#include "mining/station/GcConvertionUi.h"
#include "server/ShowFailure.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveHVXMiningItem, Component, assetNameText, assetCountText, timeLeftText, hvxAmountText,
                         statusText, assetImage, miningProgress, collectButton)

void ActiveHVXMiningItem::OnCreate() {
    collectButton->onClick.Add([this] { return CollectHVXAmount(); });
}

void ActiveHVXMiningItem::SetupUI(const RunningMining& running) {
    mining = running;
    const RunningMining::Look look = mining.WhatItShows();
    assetNameText->SetText(look.name);
    ImageLoadHelper::LoadImage(look.imageUrl, assetImage, 0, true);
    assetCountText->SetText(std::to_string(mining.count));
    hvxAmountText->SetText(NumberText(mining.hvx) + " hvx");
    ShowTime();
}

void ActiveHVXMiningItem::ShowTime() {
    const bool isReady = mining.end && HV_Timer::instance()->GetCurrentTime() > *mining.end;
    const int minutes = std::max(mining.MinutesLeft(), 1);  // shows 1 until the very end
    timeLeftText->SetText("Time Left : " + (isReady ? "00" : HV_Timer::GetShortTimeInTextFromMin(minutes)));
    miningProgress->SetFillAmount(mining.Progress());
    statusText->SetText(isReady ? "Status : Ready" : "Status : Refining");
    collectButton->object().SetActive(isReady);
}

Task<> ActiveHVXMiningItem::CollectHVXAmount() {
    const double hvx = mining.hvx;
    const Response reply = co_await Minings::Collect(mining);
    if (!reply.success) co_return ShowFailure(reply);
    if (GcConvertionUi::exists()) GcConvertionUi::instance()->UpdateAndDisplayHVXCollectSuccessPanel(hvx);
}

}  // namespace harvale
