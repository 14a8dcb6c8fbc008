#include "economy/barn/SelectedCropStatusCard.h"

#include "core/ImageLoadHelper.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SelectedCropStatusCard, Component, assetImg, statusTxt, statusCountTxt)

void SelectedCropStatusCard::InitAssetCard(const std::string& image, const std::string& msg, int statusCount) {
    ImageLoadHelper::LoadImage(image, assetImg, 0, true);
    statusTxt->SetText(msg);
    statusCountTxt->SetText(std::to_string(statusCount));
}

}  // namespace harvale
