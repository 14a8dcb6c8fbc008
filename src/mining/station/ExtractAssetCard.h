#pragma once
/// An extract in the station's row of cards, with how much of it the barn has.

#include "engine/ui/Graphic.h"
#include "server/records/Conversion.h"

namespace harvale {

class ExtractAssetCard : public Component {
    HARVALE_COMPONENT(ExtractAssetCard)
public:
    void Init(const GcExtract& extract);

private:
    Needed<Text> assetNameText, assetCountText;
    Needed<Image> assetImage;
};

}  // namespace harvale
