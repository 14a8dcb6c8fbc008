#include "mining/panel/HvxMineCard.h"

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/constants/GameConst.h"
#include "engine/text/Numbers.h"
#include "mining/panel/MiningManager.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HvxMineCard, Component, hvxMineType, assetId, assetName, imageUrl, hvxValue, hvxBonusValue,
                         timeRequired, startMineBtn, assetImage, assetNameTxt, hvxValTxt, hvxBonusTxt, timeTxt)

void HvxMineCard::OnCreate() {
    startMineBtn->onChosen.Add([this] { MiningManager::instance()->SelectAssetToStartHvxMine(this); });
}

void HvxMineCard::Init(const GcExtract& extract) {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    hvxMineType = HvxMineType::v1;
    assetId = extract.asset.id;
    assetName = extract.asset.name;
    imageUrl = extract.asset.image;
    const double unitsForOneHvx = extract.assetQty * loader->difficulty;
    hvxValue = unitsForOneHvx > 0 ? 1 / unitsForOneHvx : 0;
    hvxBonusValue = 0;
    timeRequired = loader->difficulty * loader->timeRequiredForExtractsConversion;
    goodsRequirement.clear();
    SetupCard();
}

void HvxMineCard::Init(const HVXMiningGood& good) {
    hvxMineType = HvxMineType::v2;
    assetId = good.assetId;
    assetName = good.assetName;
    imageUrl = good.iconUrl;
    hvxValue = good.hvxBase;
    hvxBonusValue = std::max(good.hvxAmount - good.hvxBase, 0.0);
    timeRequired = LoadGameData::instance()->difficulty * good.timeRequired;
    goodsRequirement = good.requirements;
    SetupCard();
}

bool HvxMineCard::Takes(const std::string& asset) const {
    return assetId == asset || FindIn(goodsRequirement, asset);
}

void HvxMineCard::SetupCard() {
    assetNameTxt->SetText(assetName);
    hvxValTxt->SetText(NumberText(RoundHalfEven(hvxValue, 3)));
    hvxBonusTxt->object().SetActive(hvxBonusValue > 0);
    hvxBonusTxt->SetText("+" + PlainNumberText(hvxBonusValue));
    timeTxt->SetText(HV_Timer::GetShortTimeInMinTextFromHours(timeRequired));
    ImageLoadHelper::LoadImage(imageUrl, assetImage, GameConst::STANDARD_ASSET_IMG_MAX_SIZE, true);
}

}  // namespace harvale
