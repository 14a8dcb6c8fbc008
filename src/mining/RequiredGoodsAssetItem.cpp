#include "mining/RequiredGoodsAssetItem.h"

#include <fmt/format.h>

#include "core/HV_Core.h"
#include "core/ImageLoadHelper.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(RequiredGoodsAssetItem, Component, assetId, assetImage, qtyTxt)

void RequiredGoodsAssetItem::OnSecond() {
    if (!assetId.empty()) Show(assetId, needed, places);
}

bool RequiredGoodsAssetItem::Show(const std::string& newAssetId, Decimal newNeeded, int newPlaces) {
    needed = newNeeded;
    places = newPlaces;
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(newAssetId);
    if (assetId != newAssetId && asset) ImageLoadHelper::LoadImage(asset->image, assetImage, 0, true);
    assetId = newAssetId;
    const double available = asset ? asset->availableBalance : 0;
    const bool isEnough = AllAssetsData::instance()->HasEnough(assetId, needed);
    qtyTxt->SetText(fmt::format("<b><color={}>{}</color></b>/{}", isEnough ? "successText" : "failureText",
                                PlainNumberText(RoundHalfEven(needed.ToDouble(), places)),
                                HV_Core::ConvertToDecimals(float(available), true)));
    return isEnough;
}

}  // namespace harvale
