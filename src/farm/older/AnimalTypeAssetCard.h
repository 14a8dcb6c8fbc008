#pragma once
/// A row for a kind of animals: picture, name and count.

#include "engine/ui/Graphic.h"

namespace harvale {

class AnimalTypeAssetCard : public Component {
    HARVALE_COMPONENT(AnimalTypeAssetCard)
public:
    void InitAnimalCard(const std::string& name, const std::string& image, const std::string& count);

private:
    Needed<Image> assetImage;
    Needed<Text> assetNameTxt, assetCountTxt;
};

}  // namespace harvale
