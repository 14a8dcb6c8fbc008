#include "crops_animals/crops/CropDetailedSeedBuyObj.h"

#include "core/ImageLoadHelper.h"
#include "core/PanelRegistry.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/ports/Tutorial.h"
#include "crops_animals/Buying.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CropDetailedSeedBuyObj, Component, seedImage, seedName, buyBtn)

void CropDetailedSeedBuyObj::OnStart() {
    buyBtn->onClick.Add([this] { Buy(); });
}

void CropDetailedSeedBuyObj::AssignValues(const CropTool& missing) {
    assetId = missing.assetId;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const Shared<AssetDetails> own = catalogue->GetAssetDetails(assetId);
    const Shared<AssetDetails> produce = catalogue->GetAssetDetails(missing.produce);
    seedName->SetText(own ? own->name : "");
    if (produce) ImageLoadHelper::LoadImage(produce->image, seedImage, 0, true);
    buyBtn->object().SetActive(CanBeHad());
}

bool CropDetailedSeedBuyObj::CanBeHad() const {
    return CanBuyAsset(assetId) || PanelRegistry::CanOpen(BillboardPanelCodeConst::SEED_MINING);
}

void CropDetailedSeedBuyObj::Buy() const {
    if (CanBuyAsset(assetId))
        BuyAsset(assetId);
    else if (!IsInTutorial())
        PanelRegistry::OpenByCode(BillboardPanelCodeConst::SEED_MINING);
}

}  // namespace harvale
