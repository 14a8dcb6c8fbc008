#pragma once
/// An asset's card in the barn. Choosing it shows the asset in the pane.

#include "core/widgets/PriceChange.h"
#include "session/AssetDetails.h"

namespace harvale {

class InventoryAssetCard : public Component {
    HARVALE_COMPONENT(InventoryAssetCard)
public:
    void InitAssetCard(const AssetDetails& asset);
    void ShowAssetDetails() const;
    const std::string& AssetId() const { return assetId; }

protected:
    void OnCreate() override;
    void OnSecond() override;

private:
    void ShowPriceChange(const AssetDetails& asset) const;

    Needed<PriceChange> priceChange;
    std::string assetId, assetName, assetImgUrl;
};

}  // namespace harvale
