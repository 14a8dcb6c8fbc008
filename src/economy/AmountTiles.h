#pragma once
/// Tiles with an asset's picture and an amount, such as the feed that an animal eats.

#include "core/widgets/CardList.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"
#include "session/AssetCard.h"

namespace harvale {

/// Shows a tile for each pair of asset id and amount, except for assets that the catalogue doesn't know.
template <class Amounts>
void ShowAmountTiles(CardList& tiles, const Amounts& amounts) {
    tiles.Show<AssetCard>(amounts, [](AssetCard& tile, const auto& part) {
        const auto& [assetId, amount] = part;
        const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
        tile.object().SetActive(bool(asset));
        if (asset) tile.Show(*asset);
        tile.ShowCount(NumberText(amount));
    });
}

}  // namespace harvale
