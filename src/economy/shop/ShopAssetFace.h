#pragma once
/// One side of a card in the shop: the asset's picture, name, price and price change, on some sides with buttons.

#include "core/widgets/PriceChange.h"
#include "engine/ui/Button.h"
#include "session/AssetDetails.h"
#include "session/Shared.h"

namespace harvale {

class ShopAssetFace : public Component {
    HARVALE_COMPONENT(ShopAssetFace)
public:
    void Show(const Shared<AssetDetails>& asset);

protected:
    void OnCreate() override;
    /// Updates the price, which may have changed while another tab was open.
    void OnEnable() override {
        if (asset) ShowPrice();
    }

private:
    void ShowPrice();

    Ref<Text> assetNameTxt;
    Needed<Text> assetValueTxt;
    Needed<PriceChange> priceChange;
    Ref<Button> buyNowBtn, learnMoreBtn;
    bool keepsBuyNowBtn = false;  ///< disables the button in place of hiding it when the asset can't be bought
    Shared<AssetDetails> asset;
};

}  // namespace harvale
