#include "farm/older/AnimalTypeAssetCard.h"

#include "core/ImageLoadHelper.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AnimalTypeAssetCard, Component, assetImage, assetNameTxt, assetCountTxt)

void AnimalTypeAssetCard::InitAnimalCard(const std::string& name, const std::string& image, const std::string& count) {
    ImageLoadHelper::LoadImage(image, assetImage, 0, true);
    assetNameTxt->SetText(name);
    assetCountTxt->SetText(count);
}

}  // namespace harvale
