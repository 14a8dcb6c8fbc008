#pragma once
/// A superhero at work: how many of them have a room, and what they do for the farm.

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
