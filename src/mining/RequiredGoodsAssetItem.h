#pragma once
/// What a good is made of, on a tile: how much of it is needed, and how much the barn has. Too little is red.

#include "engine/text/Decimal.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class RequiredGoodsAssetItem : public Component {
    HARVALE_COMPONENT(RequiredGoodsAssetItem)
public:
    /// False when there is less than needed. Only the text is rounded.
    bool Show(const std::string& newAssetId, Decimal newNeeded, int newPlaces = 15);

protected:
    void OnSecond() override;

private:
    std::string assetId;
    Decimal needed;
    int places = 0;
    Needed<Image> assetImage;
    Needed<Text> qtyTxt;
};

}  // namespace harvale
