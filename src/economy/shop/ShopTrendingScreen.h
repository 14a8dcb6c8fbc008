#pragma once
/// What the exchange trades, the best first, and what the server recommends.

#include "core/widgets/CardList.h"
#include "economy/shop/CardRow.h"
#include "economy/shop/ShopLists.h"

namespace harvale {

class ShopTrendingScreen : public Component {
    HARVALE_COMPONENT(ShopTrendingScreen)
public:
    void SetupTrendingScreen();
    const Assets& List() const { return trendingAssetList; }
    /// All cards show their fronts, and the rows stand at their beginning.
    void Reset();
    /// The one that the tour of the shop explains.
    void TurnCard(bool isBack) const;

private:
    void ShowTopAssets();

    Needed<CardList> trendingAssetsContentHolder, topAssetCards;
    Needed<CardRow> trendingRow, topAssetsRow;
    Assets trendingAssetList;
};

}  // namespace harvale
