#include "mining/panel/AssetMineCard.h"

#include "core/HV_Core.h"
#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/constants/GameConst.h"
#include "engine/text/Numbers.h"
#include "mining/panel/MiningManager.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/ValueInUsdt.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AssetMineCard, Component, assetId, assetName, imageUrl, assetValue, energyValue, hvxValue,
                         gameTimeRequired, isProAsset, isSh, isBiome, isSeed, startMineBtn, assetImage, assetNameTxt,
                         assetValueTxt, energyTxt, hvxTxt, timeTxt, marketChange)

void AssetMineCard::OnCreate() {
    startMineBtn->onChosen.Add([this] { MiningManager::instance()->SelectAssetToStartMine(this); });
}

void AssetMineCard::Init(const GcAsset& asset) {
    const Shared<AssetDetails> details = AllAssetsData::instance()->GetAssetDetails(asset.asset_id);
    assetId = asset.asset_id;
    assetName = details ? details->name : asset.asset.name;
    imageUrl = details ? details->image : asset.asset.image;
    assetValue = ValueInUsdt(asset.total_hvx_val, AssetIds::HVX);
    energyValue = asset.pmix_qty;
    hvxValue = asset.hvx_qty;
    gameTimeRequired = asset.time_required;
    stages.reset();
    UpdateFlags();
    isSh = details && details->shedId == AssetIds::SUPER_HERO_SHED_ID;
    SetupCard();
}

void AssetMineCard::Init(const MineableAssetData& asset) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    assetId = asset.asset_id;
    assetName = asset.asset_name;
    imageUrl = asset.icon_url;
    assetValue = ValueInUsdt(catalogue->GetPrice(assetId), catalogue->GetCurrency(assetId));
    energyValue = asset.GetRequiredAmountById(AssetIds::ENERGY);
    hvxValue = asset.GetRequiredAmountById(AssetIds::HVX);
    gameTimeRequired = asset.details.GameCount();
    stages = asset.details;
    UpdateFlags();
    isSh = false;
    SetupCard();
}

void AssetMineCard::UpdateFlags() {
    const Shared<AssetDetails> details = AllAssetsData::instance()->GetAssetDetails(assetId);
    isProAsset = details && details->isProAsset;
    isBiome = assetId == AssetIds::BIOME;
    isSeed = details && details->category == AssetIds::SEED;
}

std::string AssetMineCard::TimeText() const {
    return stages ? NumberText(gameTimeRequired) + " Games" : HV_Timer::GetShortTimeInMinTextFromMin(gameTimeRequired);
}

void AssetMineCard::SetupCard() {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    assetNameTxt->SetText(assetName);
    assetValueTxt->SetText("$" + FormatNumber(assetValue, assetValue < 1 ? "0.####" : "0.##"));  // seeds cost cents
    energyTxt->SetText(HV_Core::ConvertToDecimals(float(energyValue), false));
    hvxTxt->SetText(HV_Core::ConvertToDecimals(float(hvxValue), false));
    timeTxt->SetText(TimeText());
    const bool hasMarket = catalogue->GetIsAvailableInMarket(assetId);
    marketChange->object().SetActive(hasMarket);
    if (hasMarket) marketChange->Show(catalogue->GetPriceChangePercentage(assetId));
    ImageLoadHelper::LoadImage(imageUrl, assetImage, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
}

}  // namespace harvale
