#pragma once
/// One of the few assets that the server recommends, with its rank.

#include "economy/shop/ShopAssetFace.h"
#include "server/records/Settings.h"

namespace harvale {

class TopAssetCard : public Component {
    HARVALE_COMPONENT(TopAssetCard)
public:
    void InitAssetCard(const Shared<AssetDetails>& asset, int assetRank);

private:
    Needed<Text> assetRankTxt;
};

}  // namespace harvale
