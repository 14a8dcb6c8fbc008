#pragma once
/// Shows on a field or tree how far its crop has grown: seeds that wait for water, then the three models of the seed's
/// kind.

#include "engine/scene/GameObject.h"
#include "farm/scene/RestoredCrop.h"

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

    Ref<GameObject> seedsObj;
    Ref<GameObject> defaultCropHolder, carrotCropHolder;  ///< each with three models
    Ref<GameObject> holder;                               // of the present crop
    double wateredSeconds = 0, growingSeconds = 0;        // by the server's clock
    int growStage = 0;
};

}  // namespace harvale
