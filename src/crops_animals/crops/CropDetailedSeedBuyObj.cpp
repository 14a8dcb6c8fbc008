#include "crops_animals/crops/CropDetailedSeedBuyObj.h"

#include "core/ImageLoadHelper.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CropDetailedSeedBuyObj, Component, seedImage, seedName, buyBtn)

void CropDetailedSeedBuyObj::OnStart() {
    buyBtn->onClick.Add([this] { GoAndBuy(assetId, Way()); });
}

void CropDetailedSeedBuyObj::AssignValues(const CropTool& missing) {
    assetId = missing.assetId;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const Shared<AssetDetails> own = catalogue->GetAssetDetails(assetId);
    const Shared<AssetDetails> produce = catalogue->GetAssetDetails(missing.produce);
    seedName->SetText(own ? own->name : "");
    if (produce) ImageLoadHelper::LoadImage(produce->image, seedImage, 0, true);
    buyBtn->object().SetActive(IsThere(Way()));
}

/// Where the button leads: to seed mining when nobody sells the asset, even if it is water.
WayToBuy CropDetailedSeedBuyObj::Way() const {
    const WayToBuy way = FindWayToBuy(assetId, farmingWays);
    return way == WayToBuy::None ? WayToBuy::SeedMining : way;
}

}  // namespace harvale
