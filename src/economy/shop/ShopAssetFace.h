#pragma once
/// What the shop says of an asset on one side of a card: picture, name, price and how that moves, and perhaps buttons.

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
    /// Prices go on while another tab shows.
    void OnEnable() override {
        if (asset) ShowPrice();
    }

private:
    void ShowPrice();

    Ref<Text> assetNameTxt;
    Needed<Text> assetValueTxt;
    Needed<PriceChange> priceChange;
    Ref<Button> buyNowBtn, learnMoreBtn;
    bool keepsBuyNowBtn = false;  ///< shown, but off, for what cannot be bought
    Shared<AssetDetails> asset;
};

}  // namespace harvale
