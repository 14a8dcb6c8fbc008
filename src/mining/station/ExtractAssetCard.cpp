#include "mining/station/ExtractAssetCard.h"

#include "core/ImageLoadHelper.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ExtractAssetCard, Component, assetNameText, assetCountText, assetImage)

void ExtractAssetCard::Init(const GcExtract& extract) {
    assetId = extract.asset.id;
    assetNameText->SetText(extract.asset.name);
    ImageLoadHelper::LoadImage(extract.asset.image, assetImage, 0, true);
    ShowCount();
}

void ExtractAssetCard::ShowCount() const {
    assetCountText->SetText(std::to_string(Truncate(AllAssetsData::instance()->GetAvailableBal(assetId))));
}

}  // namespace harvale
