#include "farm/scenery/CropModels.h"

#include "core/HV_Timer.h"
#include "server/records/Crops.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

constexpr int ripeStage = 3;

}  // namespace

HARVALE_DEFINE_COMPONENT(CropModels, RestoredCrop, seedsObj, defaultCropHolder, carrotCropHolder)

void CropModels::UpdateLandCropStatus(const LandCrop& crop) {
    holder = crop.seedAsset == AssetIds::CARROT_SEEDS ? carrotCropHolder : defaultCropHolder;
    const bool isDry = !crop.seededAt.empty() && crop.wateredAt.empty();
    if (seedsObj) seedsObj->SetActive(isDry);
    Grow(crop.wateredAt, crop.completedAt);
}

void CropModels::UpdateTreeCropStatus(const TreeCrop& crop) {
    holder = defaultCropHolder;
    Grow(crop.wateredAt, crop.completedAt);
}

void CropModels::Grow(const std::string& wateredAt, const std::string& completedAt) {
    growingSeconds = 0;
    isActivated = true;
    isGrowing = !wateredAt.empty() && !completedAt.empty();
    if (!isGrowing) return ShowStage(0);
    const DateTime watered = DateTime::Parse(wateredAt);
    growingSeconds = (DateTime::Parse(completedAt) - watered).Seconds();
    wateredSeconds = double(watered.UnixSeconds());
    OnFrame();
}

void CropModels::OnFrame() {
    if (growingSeconds <= 0 || growStage == ripeStage) return;
    const double elapsed = double(HV_Timer::instance()->GetCurrentTime().UnixSeconds()) - wateredSeconds;
    const double share = elapsed / growingSeconds;
    ShowStage(share < 0.5 ? 1 : share < 1 ? 2 : ripeStage);
}

void CropModels::ShowStage(int stage) {
    if (!holder || stage == growStage) return;
    growStage = stage;
    for (size_t i = 0; i < holder->ChildCount(); ++i) holder->Child(i)->SetActive(int(i) + 1 == stage);
}

}  // namespace harvale
