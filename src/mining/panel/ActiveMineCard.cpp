#include "mining/panel/ActiveMineCard.h"

#include <fmt/format.h>

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/constants/GameConst.h"
#include "engine/text/Numbers.h"
#include "mining/panel/MiningManager.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveMineCard, Component, assetId, assetName, isSeed, playBtn, hireBtn, cancelBtn, shareBtn,
                         collectBtn, assetImage, progressImage, progressBar, assetNameTxt, qtyTxt, hvxTxt, gamesTxt,
                         timeTxt, statusTxt, qtyHolder, hvxHolder, gamesHolder, timeHolder, shineImage)

void ActiveMineCard::OnCreate() {
    const auto bind = [this](const Ref<Button>& button, auto select) {
        button->onClick.Add([this, select] { return (*MiningManager::instance().*select)(this); });
    };
    bind(playBtn, &MiningManager::SelectMineToPlay);
    bind(hireBtn, &MiningManager::SelectMineToHire);
    bind(cancelBtn, &MiningManager::SelectMineToCancel);
    bind(shareBtn, &MiningManager::SelectMineToShare);
    bind(collectBtn, &MiningManager::SelectMineToCollect);
}

void ActiveMineCard::Init(const RunningMining& running) {
    mining = running;
    assetId = mining.assetId;
    const Shared<AssetDetails> mined = mining.IsHvx() ? nullptr : AllAssetsData::instance()->GetAssetDetails(assetId);
    isSeed = mined && mined->category == AssetIds::SEED;
    const RunningMining::Look look = mining.WhatItShows();
    assetName = look.name;
    assetNameTxt->SetText(assetName);
    for (const Ref<Image>& image : {assetImage, progressImage}) {
        ImageLoadHelper::LoadImage(look.imageUrl, image, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
    }
    ShowAmounts();
    ShowProgress();
}

void ActiveMineCard::ShowAmounts() {
    qtyHolder->SetActive(mining.IsHvx());
    hvxHolder->SetActive(mining.IsHvx());
    gamesHolder->SetActive(mining.kind == RunningMining::Kind::ASSET_MINE);
    qtyTxt->SetText(std::to_string(mining.count));
    hvxTxt->SetText(FormatNumber(mining.hvx, "0.##"));
    gamesTxt->SetText(fmt::format("{}/{}", mining.currentStage, mining.totalStage));
}

void ActiveMineCard::ShowProgress() {
    const int minutes = mining.MinutesLeft();
    timeTxt->SetText(minutes < 1 ? "NA" : HV_Timer::GetShortTimeInMinTextFromMin(minutes));
    progressImage->SetFillAmount(mining.Progress());
    progressBar->SetFillAmount(mining.Progress());
    ShowStatus();
}

void ActiveMineCard::ShowStatus() {
    const bool isWaiting = mining.status == RunningMining::ACTIVE,
               isAccepted = mining.status == RunningMining::ACCEPTED;
    const bool isAtWork = mining.status == RunningMining::IN_PROGRESS && !mining.IsDone();
    playBtn->object().SetActive(isWaiting && !mining.isJob);
    hireBtn->object().SetActive(isWaiting && !mining.isJob);
    cancelBtn->object().SetActive(isWaiting && mining.isJob);
    shareBtn->object().SetActive(isWaiting && mining.isJob);
    collectBtn->object().SetActive(mining.IsDone());
    shineImage->SetActive(mining.IsDone());
    timeHolder->SetActive(isAtWork);
    statusTxt->object().SetActive(isAccepted || isAtWork);
    statusTxt->SetText(isAccepted ? "Accepted" : "In Progress");
}

}  // namespace harvale
