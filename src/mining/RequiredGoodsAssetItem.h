#pragma once
/// A tile for one ingredient of a good: the amount needed, in red when the barn has less, and what the barn has.

#include "engine/text/Decimal.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class RequiredGoodsAssetItem : public Component {
    HARVALE_COMPONENT(RequiredGoodsAssetItem)
public:
    /// False when the barn has less than needed. Only the text is rounded.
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
