#pragma once
/// How many of a player's fields or trees wait for the same thing.

#include "engine/ui/Graphic.h"

namespace harvale {

class SelectedCropStatusCard : public Component {
    HARVALE_COMPONENT(SelectedCropStatusCard)
public:
    void InitAssetCard(const std::string& image, const std::string& msg, int statusCount);

private:
    Needed<Image> assetImg;
    Needed<Text> statusTxt, statusCountTxt;
};

}  // namespace harvale
