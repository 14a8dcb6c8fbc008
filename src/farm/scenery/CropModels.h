#pragma once
/// Shows on a field or tree how far its crop has grown (seeds that wait for water, then the three models of the seed's
/// kind) and, above it, the time that is left or what the farmer should do.

#include "core/ProgressSlider.h"
#include "farm/scene/RestoredCrop.h"
#include "farm/scenery/FarmMark.h"

namespace harvale {

class CropModels : public RestoredCrop {
    HARVALE_COMPONENT(CropModels)
public:
    void UpdateLandCropStatus(const LandCrop& crop) override;
    void UpdateTreeCropStatus(const TreeCrop& crop) override;

protected:
    void OnFrame() override;

private:
    void Grow(const std::string& wateredAt, const std::string& completedAt);
    void ShowStage(int stage);
    void ShowRemainingTime();

    Ref<GameObject> seedsObj;
    Ref<GameObject> defaultCropHolder, carrotCropHolder;  ///< each with three models
    Needed<ProgressSlider> progressSlider;
    Needed<Text> statsTxt;
    Needed<FarmMark> statusCanvas;
    Ref<GameObject> holder;  // of the present crop
    int growStage = 0;
    double shownSeconds = 0;
};

}  // namespace harvale
