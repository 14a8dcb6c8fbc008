#pragma once
/// All that the shop knows of one asset: what it yields, how many the player has, and where to get more.

#include "core/widgets/PriceChange.h"
#include "economy/shop/ShopLists.h"
#include "engine/ui/Button.h"

namespace harvale {

class ShopAssetScreen : public Component {
    HARVALE_COMPONENT(ShopAssetScreen)
public:
    /// Shows the asset, with buttons to its neighbours in `list` if it is in there.
    void SetupAssetScreen(const Shared<AssetDetails>& asset, const Assets& list);

protected:
    void OnStart() override;
    void OnSecond() override;

private:
    /// Where the player can get the asset.
    enum class AssetTradeType { NONE, MARKET, STORE, GC_ASSET };

    Shared<AssetDetails> Neighbour(int distance) const;
    void ShowNeighbour(const Ref<Button>& button, int distance) const;
    void GoTo(int distance);
    void ShowYield();
    void ShowBuyAction();
    void Buy() const;
    AssetTradeType FindTradeType() const;

    Shared<AssetDetails> asset;
    Assets neighbours;
    AssetTradeType assetTradeType = AssetTradeType::NONE;

    Needed<Image> assetScreenGround, assetScreenImg;
    Needed<Button> previousAssetBtn, nextAssetBtn;
    Needed<Text> assetScreenNameTxt, assetScreenValueTxt, assetScreenDescriptionTxt;
    Needed<PriceChange> assetScreenPriceChange;
    Needed<Text> totalValue, availableValue, deployedValue;
    Needed<Text> inOrderOrGrindingOrLockedValue, inOrderOrGrindingOrLockedLabel;
    Needed<GameObject> yieldDetails, capacityHolder;
    Needed<Text> yieldTxt, requiredTimeTxt, capacityTxt;
    Needed<GameObject> notAvailableHolder;
    Needed<Button> buyAssetBtn, viewExchangeBtn;
};

}  // namespace harvale
