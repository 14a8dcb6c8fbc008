#pragma once
/// One thing in the wallet's list of assets: how many there are, what they are worth, and how the price has moved.

#include "core/widgets/PriceChange.h"
#include "engine/ui/Graphic.h"
#include "session/MyFundsData.h"

namespace harvale {

class WalletAssetItem : public Component {
    HARVALE_COMPONENT(WalletAssetItem)
public:
    void Show(const MyFundsAssetData& asset);
    /// Takes new figures. However many come in a frame, the labels are written once, at its end.
    void UpdateValues(const MyFundsAssetData& asset);
    const std::string& GetId() const { return assetId; }

protected:
    void OnLateFrame() override;

private:
    void ShowValues();

    std::string assetId, priceCurrency;
    double total = 0, value = 0;
    Needed<Image> assetImg;
    Needed<Text> nameTxt, descriptionTxt, balanceTxt, valueTxt;
    Needed<PriceChange> tradeChange;
};

}  // namespace harvale
