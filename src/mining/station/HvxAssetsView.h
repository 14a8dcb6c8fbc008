#pragma once
/// The station's page of prices: what a pro asset costs in HVX.

#include "engine/ui/Dropdown.h"
#include "server/records/Conversion.h"

namespace harvale {

class HvxAssetsView : public Component {
    HARVALE_COMPONENT(HvxAssetsView)
protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnSecond() override;

private:
    /// `option`: 0 for no asset, then the assets in their order.
    void OnAssetsChanged(int option);

    Needed<Dropdown> gcAssetsDropDown;
    Needed<Image> gcAssetImage;
    Needed<Text> priceValueTxt, burnAvailableGcValueTxt;
    std::vector<GcAsset> gcAssets;  // in the order of the options
};

}  // namespace harvale
