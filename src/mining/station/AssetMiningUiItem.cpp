#include "mining/station/AssetMiningUiItem.h"

#include "core/ImageLoadHelper.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AssetMiningUiItem, Component, assetIcon, assetName, hvxRequirement, energyRequirement,
                         timeRequirement)

void AssetMiningUiItem::SetupUI(const MineableAssetData& data) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(data.asset_id);
    assetName->SetText(asset ? asset->name : data.asset_name);
    ImageLoadHelper::LoadImage(asset ? asset->image : data.icon_url, assetIcon, 0, true);
    hvxRequirement->SetText(NumberText(data.GetRequiredAmountById(AssetIds::HVX)));
    energyRequirement->SetText(NumberText(data.GetRequiredAmountById(AssetIds::ENERGY)));
    timeRequirement->SetText(NumberText(data.details.GameCount()));
}

}  // namespace harvale
