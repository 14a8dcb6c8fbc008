#pragma once
/// A superhero who lives in rooms: in how many, and what he does for the farm.

#include "engine/ui/Graphic.h"

namespace harvale {

class ShPowerAssetCard : public Component {
    HARVALE_COMPONENT(ShPowerAssetCard)
public:
    void SetShPowerCardData(const std::string& shId, int count);

private:
    Needed<Image> shPowerAssetImage;
    Needed<Text> shNameText, shCountText, shPowerDescriptionText;
};

}  // namespace harvale
