#pragma once
/// Small pictures of things, each with how many of it: what an animal eats, what a pack holds.

#include "core/widgets/CardList.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"
#include "session/AssetCard.h"

namespace harvale {

/// `amounts` has an asset's id and a number in each entry. What the catalogue doesn't know gets no tile.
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
