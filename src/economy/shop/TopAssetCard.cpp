/*
 * Writes the rank, 3 as "#3", and leaves the rest to the face component on the same object.
 */
#include "economy/shop/TopAssetCard.h"

#include <fmt/format.h>

namespace harvale {

HARVALE_DEFINE_COMPONENT(TopAssetCard, Component, assetRankTxt)

void TopAssetCard::InitAssetCard(const Shared<AssetDetails>& asset, int assetRank) {
    assetRankTxt->SetText(fmt::format("#{}", assetRank));
    GetComponent<ShopAssetFace>()->Show(asset);
}

}  // namespace harvale
