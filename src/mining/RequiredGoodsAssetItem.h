#pragma once
/// What a good is made of, on a tile: how much of it is needed, and how much the barn has. Too little is red.

#include "engine/ui/Graphic.h"

namespace harvale {

class RequiredGoodsAssetItem : public Component {
    HARVALE_COMPONENT(RequiredGoodsAssetItem)
public:
    /// False when there is less than needed.
    bool Show(const std::string& newAssetId, double needed);

private:
    std::string assetId;
    Needed<Image> assetImage;
    Needed<Text> qtyTxt;
};

}  // namespace harvale
