#pragma once
/// An extract in the station's row of cards, with how much of it the barn has.

#include "engine/ui/Graphic.h"
#include "server/records/Conversion.h"

namespace harvale {

class ExtractAssetCard : public Component {
    HARVALE_COMPONENT(ExtractAssetCard)
public:
    void Init(const GcExtract& extract);

protected:
    void OnSecond() override { ShowCount(); }

private:
    void ShowCount() const;

    Needed<Text> assetNameText, assetCountText;
    Needed<Image> assetImage;
    std::string assetId;
};

}  // namespace harvale
