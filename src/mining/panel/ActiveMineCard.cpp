#include "mining/panel/ActiveMineCard.h"

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/constants/GameConst.h"
#include "engine/text/Numbers.h"
#include "mining/panel/MiningManager.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/CraftableGoods.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveMineCard, Component, mineType, mineId, assetId, assetName, imageUrl, status,
                         timeRequired, hvxMineType, hvxValue, qtyValue, currentStage, totalStage, timeRequiredPerStage,
                         isjob, isPrivate, jobId, isSeed, playBtn, hireBtn, cancelBtn, shareBtn, collectBtn, assetImage,
                         progressImage, progressBar, assetNameTxt, qtyTxt, hvxTxt, gamesTxt, timeTxt, statusTxt,
                         qtyHolder, hvxHolder, gamesHolder, timeHolder, shineImage)

namespace {

constexpr std::string_view ACTIVE = "active", ACCEPTED = "accepted", IN_PROGRESS = "in-progress";

}  // namespace

void ActiveMineCard::OnCreate() {
    const auto bind = [this](const Ref<Button>& button, void (MiningManager::*select)(Ref<ActiveMineCard>)) {
        button->onClick.Add([this, select] { (*MiningManager::instance().*select)(this); });
    };
    bind(playBtn, &MiningManager::SelectMineToPlay);
    bind(hireBtn, &MiningManager::SelectMineToHire);
    bind(cancelBtn, &MiningManager::SelectMineToCancel);
    bind(shareBtn, &MiningManager::SelectMineToShare);
    bind(collectBtn, &MiningManager::SelectMineToCollect);
}

// --- What it takes from the server's records -------------------------------------------------------------------------

void ActiveMineCard::Init(const ActiveHVXMiningData& mining) {
    mineType = KindOf(mining);
    mineId = mining.id;
    assetId = mining.assetId;
    status = mining.status;
    hvxMineType = mining.type;
    hvxValue = mining.amount;
    qtyValue = mining.count;
    mineType == MineType::V1_HVX_MINE ? TakeNameAndPicture() : TakeNameAndPictureOfGood();
    TakePeriod(mining.created_at, mining.end_at);
    SetupCard();
}

void ActiveMineCard::Init(const Conversion& mining) {
    mineType = MineType::PRO_ASSET_MINE;
    mineId = mining.id;
    assetId = mining.asset;
    status = mining.state;
    timeRequiredPerStage = mining.time;
    TakeNameAndPicture();
    TakePeriod(mining.createdAt, mining.endAt);
    SetupCard();
}

void ActiveMineCard::Init(const ActiveMiningData& mining) {
    mineType = MineType::ASSET_MINE;
    mineId = mining.id;
    assetId = mining.asset_id;
    status = mining.status;
    currentStage = mining.current_stage;
    totalStage = mining.total_stage;
    timeRequiredPerStage = mining.time_req_per_stage;
    isjob = mining.isJob;
    isPrivate = mining.isPrivate;
    jobId = mining.jobId;
    TakeNameAndPicture();
    TakePeriod(mining.updated_at, mining.end_at);
    SetupCard();
}

ActiveMineCard::MineType ActiveMineCard::KindOf(const ActiveHVXMiningData& mining) {
    return mining.type == "v1" ? MineType::V1_HVX_MINE : MineType::V2_HVX_MINE;
}

void ActiveMineCard::TakeNameAndPicture() {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    assetName = asset ? asset->name : assetId;
    imageUrl = asset ? asset->image : "";
    isSeed = asset && asset->category == AssetIds::SEED;
}

/// A good that the list lacks, or no longer has, shows what it brings.
void ActiveMineCard::TakeNameAndPictureOfGood() {
    isSeed = false;
    for (const HVXMiningGood& good : *LoadGameData::instance()->GetCraftableItemConfig()) {
        if (good.assetId != assetId) continue;
        assetName = good.assetName;
        imageUrl = good.iconUrl;
        return;
    }
    const Shared<AssetDetails> hvx = AllAssetsData::instance()->GetAssetDetails(AssetIds::HVX);
    assetName = "HVX";
    imageUrl = hvx ? hvx->image : "";
}

void ActiveMineCard::TakePeriod(const std::string& start, const std::string& end) {
    startDate = HV_Timer::ServerDate(start);
    endDate = HV_Timer::ServerDate(end);
}

void ActiveMineCard::UpdateJob(int newJobId, bool isPrivateJob) {
    status = ACTIVE;
    isjob = newJobId != 0;
    jobId = newJobId;
    isPrivate = isPrivateJob;
    SetupCard();
}

// --- What it shows ---------------------------------------------------------------------------------------------------

void ActiveMineCard::SetupCard() {
    assetNameTxt->SetText(assetName);
    for (const Ref<Image>& image : {assetImage, progressImage}) {
        ImageLoadHelper::LoadImage(imageUrl, image, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
    }
    ShowAmounts();
    ShowProgress();
}

bool ActiveMineCard::ShowProgress() {
    const bool wasRunning = timeRequired > 0;
    ShowTime();
    ShowStatus();
    return wasRunning && timeRequired == 0;
}

void ActiveMineCard::ShowAmounts() {
    const bool isHvx = mineType == MineType::V1_HVX_MINE || mineType == MineType::V2_HVX_MINE;
    qtyHolder->SetActive(isHvx);
    hvxHolder->SetActive(isHvx);
    gamesHolder->SetActive(mineType == MineType::ASSET_MINE);
    qtyTxt->SetText(std::to_string(qtyValue));
    hvxTxt->SetText(FormatNumber(hvxValue, "0.##"));
    gamesTxt->SetText(fmt::format("{}/{}", currentStage, totalStage));
}

void ActiveMineCard::ShowTime() {
    timeRequired = std::max(TotalMinutes() - ElapsedMinutes(), 0.0);
    timeTxt->SetText(timeRequired < 1 ? "NA" : HV_Timer::GetShortTimeInMinTextFromMin(timeRequired));
    progressImage->SetFillAmount(Progress());
    progressBar->SetFillAmount(Progress());
}

double ActiveMineCard::TotalMinutes() const {
    return startDate && endDate ? double(WholePart((*endDate - *startDate).Minutes())) : 0;
}

double ActiveMineCard::ElapsedMinutes() const {
    return startDate && endDate ? double(WholePart(HV_Timer::instance()->GetActivityTimeConsumedInMin(*startDate))) : 0;
}

float ActiveMineCard::Progress() const {
    if (!startDate || !endDate) return 0;
    const float total = float(TotalMinutes());
    const float ofPeriod = total > 0 ? std::clamp(float(ElapsedMinutes()) / total, 0.F, 1.F) : 1;
    if (mineType != MineType::ASSET_MINE) return ofPeriod;
    return totalStage > 0 ? std::clamp((ofPeriod + float(currentStage - 1)) / float(totalStage), 0.F, 1.F) : 0;
}

void ActiveMineCard::ShowStatus() {
    const bool isWaiting = status == ACTIVE, isRunning = status == IN_PROGRESS;
    const bool isDone = isRunning && Progress() == 1;
    playBtn->object().SetActive(isWaiting && !isjob);
    hireBtn->object().SetActive(isWaiting && !isjob);
    cancelBtn->object().SetActive(isWaiting && isjob);
    shareBtn->object().SetActive(isWaiting && isjob);
    collectBtn->object().SetActive(isDone);
    shineImage->SetActive(isDone);
    timeHolder->SetActive(isRunning && !isDone);
    statusTxt->object().SetActive(status == ACCEPTED || (isRunning && !isDone));
    statusTxt->SetText(status == ACCEPTED ? "Accepted" : "In Progress");
}

}  // namespace harvale
