#pragma once
/// A row in the wallet's list of assets: amount, value and price change.

#include "core/widgets/PriceChange.h"
#include "engine/ui/Graphic.h"
#include "session/MyFundsData.h"

namespace harvale {

class WalletAssetItem : public Component {
    HARVALE_COMPONENT(WalletAssetItem)
public:
    void Show(const MyFundsAssetData& asset);
    /// Stores new figures. The labels are updated once, at the end of the frame, however many calls come.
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
