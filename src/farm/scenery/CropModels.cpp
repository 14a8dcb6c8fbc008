#include "farm/scenery/CropModels.h"

#include "core/HV_Timer.h"
#include "server/records/Crops.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

constexpr int ripeStage = 3;

}  // namespace

HARVALE_DEFINE_COMPONENT(CropModels, RestoredCrop, seedsObj, defaultCropHolder, carrotCropHolder, progressSlider,
                         statsTxt, statusCanvas)

void CropModels::UpdateLandCropStatus(const LandCrop& crop) {
    holder = crop.seedAsset == AssetIds::CARROT_SEEDS ? carrotCropHolder : defaultCropHolder;
    const bool isDry = !crop.seededAt.empty() && crop.wateredAt.empty();
    seedsObj->SetActive(isDry);
    statusCanvas->ShowAction(isDry ? "water" : "");
    Grow(crop.wateredAt, crop.completedAt);
}

void CropModels::UpdateTreeCropStatus(const TreeCrop& crop) {
    holder = defaultCropHolder;
    Grow(crop.wateredAt, crop.completedAt);
}

void CropModels::Grow(const std::string& wateredAt, const std::string& completedAt) {
    isActivated = true;
    isGrowing = !wateredAt.empty() && !completedAt.empty();
    if (!isGrowing) return ShowStage(0);
    const DateTime watered = DateTime::Parse(wateredAt), now = HV_Timer::instance()->GetCurrentTime();
    progressSlider->object().SetActive(true);
    progressSlider->InitiateSlider(float((DateTime::Parse(completedAt) - watered).Seconds()), {},
                                   float((now - watered).Seconds()));
}

void CropModels::OnFrame() {
    const float share = progressSlider->GetProgress();
    if (!isGrowing || growStage == ripeStage || share == 0) return;
    ShowStage(share < 0.5F ? 1 : share < 1 ? 2 : ripeStage);
    ShowRemainingTime();
}

void CropModels::ShowStage(int stage) {
    if (!holder || stage == growStage) return;
    growStage = stage;
    for (size_t i = 0; i < holder->ChildCount(); ++i) holder->Child(i)->SetActive(int(i) + 1 == stage);
    if (stage != ripeStage) return;
    progressSlider->object().SetActive(false);
    statusCanvas->ShowAction("harvest");
}

void CropModels::ShowRemainingTime() {
    const double seconds = progressSlider->GetRemainingTimeInSec();
    if (std::exchange(shownSeconds, seconds) != seconds) statsTxt->SetText(progressSlider->GetRemainingTimeShort());
}

}  // namespace harvale
