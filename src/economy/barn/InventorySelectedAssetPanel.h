#pragma once
/// Tells about the asset that is chosen in the barn, and leads on from there: to the farm, to the market, to the
/// meadow.
///
///     InventorySelectedAssetPanel::instance()->SetAsset("at", "Apple Tree", tree->image);

#include "core/widgets/PriceChange.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Controls.h"
#include "session/AssetDetails.h"
#include "session/Shared.h"

namespace harvale {

class InventorySelectedAssetPanel : public SingletonMono<InventorySelectedAssetPanel> {
    HARVALE_COMPONENT(InventorySelectedAssetPanel)
public:
    void SetAsset(const std::string& assetId, const std::string& assetName, const std::string& assetImgUrl);

protected:
    void OnStart() override;

private:
    void ShowHead();
    void ShowPrice();
    void ShowPlaceButton();
    void OpenBuyAssetPage() const;
    void PrepareToPlace() const;

    Shared<AssetDetails> selectedAssetDetails;
    std::string assetId, assetName, assetImgUrl;

    Needed<Image> assetGround, assetImg;
    Needed<Text> assetNameTxt, assetDescriptionTxt;
    Needed<Text> assetValueTxt;
    Needed<Image> currencyImg;
    Needed<PriceChange> priceChange;
    Needed<Text> totalValue, availableValue, deployedValue;
    Needed<Text> inOrderOrGrindingOrLockedValue, inOrderOrGrindingOrLockedLabel;
    Needed<Button> placeBtn, buyBtn;
};

}  // namespace harvale
