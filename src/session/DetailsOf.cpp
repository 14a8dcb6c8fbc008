#include "session/DetailsOf.h"

#include "session/AllAssetsData.h"

namespace harvale {

Shared<AssetDetails> DetailsOf(const std::string& assetId) {
    if (const Shared<AssetDetails> known = AllAssetsData::instance()->GetAssetDetails(assetId)) return known;
    return Shared<AssetDetails>::Make({.id = assetId, .name = assetId});
}

}  // namespace harvale
