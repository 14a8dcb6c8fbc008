#pragma once
/// What a good is made of, on a tile: how much of it is needed, and how much the barn has. Too little is red.

#include "engine/text/Decimal.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class RequiredGoodsAssetItem : public Component {
    HARVALE_COMPONENT(RequiredGoodsAssetItem)
public:
    /// False when there is less than needed. Only the text is rounded.
    bool Show(const std::string& newAssetId, Decimal needed, int places = 15);

private:
    std::string assetId;
    Needed<Image> assetImage;
    Needed<Text> qtyTxt;
};

}  // namespace harvale
