#pragma once
/// The shop's first page: assets on the exchange, those whose prices have risen most first, and assets that the server
/// recommends.

#include "core/widgets/CardList.h"
#include "economy/shop/CardRow.h"
#include "economy/shop/ShopLists.h"

namespace harvale {

class ShopTrendingScreen : public Component {
    HARVALE_COMPONENT(ShopTrendingScreen)
public:
    void SetupTrendingScreen();
    const Assets& List() const { return trendingAssetList; }
    /// Turns all cards to their front and scrolls the rows to their beginning.
    void Reset();
    /// Turns the card that the shop's tour explains.
    void TurnCard(bool isBack) const;

private:
    void ShowTopAssets();

    Needed<CardList> trendingAssetsContentHolder, topAssetCards;
    Needed<CardRow> trendingRow, topAssetsRow;
    Assets trendingAssetList;
};

}  // namespace harvale
