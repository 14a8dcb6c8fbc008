#include "mining/station/ActiveHVXMiningItem.h"

#include "core/BusyButton.h"
#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "engine/text/Numbers.h"
#include "mining/station/ActiveMiningUi.h"
#include "mining/station/GcConvertionUi.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/CraftableGoods.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveHVXMiningItem, Component, assetNameText, assetCountText, timeLeftText, hvxAmountText,
                         statusText, assetImage, miningProgress, collectButton)

void ActiveHVXMiningItem::OnCreate() {
    collectButton->onClick.Add([this] { Run(CollectHVXAmount()); });
}

void ActiveHVXMiningItem::SetupUI(const ActiveHVXMiningData& data) {
    mining = data;
    startTime = HV_Timer::ServerDate(data.created_at);
    endTime = HV_Timer::ServerDate(data.end_at);
    const bool isGood = data.type != "v1";
    const Shared<AssetDetails> asset =
        AllAssetsData::instance()->GetAssetDetails(isGood ? AssetIds::HVX : data.assetId);
    std::string name = asset ? asset->name : data.assetId, picture = asset ? asset->image : "";
    for (const HVXMiningGood& good : *LoadGameData::instance()->GetCraftableItemConfig()) {
        if (!isGood || good.assetId != data.assetId) continue;
        name = good.assetName;
        picture = good.iconUrl;
    }
    assetNameText->SetText(name);
    ImageLoadHelper::LoadImage(picture, assetImage, 0, true);
    assetCountText->SetText(std::to_string(data.count));
    hvxAmountText->SetText(NumberText(data.amount) + " hvx");
    ShowTime();
}

void ActiveHVXMiningItem::ShowTime() {
    const bool isKnown = startTime && endTime;
    const bool isReady = isKnown && HV_Timer::instance()->GetCurrentTime() > *endTime;
    const double total = isKnown ? double(WholePart((*endTime - *startTime).Minutes())) : 0;
    const double passed =
        isKnown ? double(WholePart(HV_Timer::instance()->GetActivityTimeConsumedInMin(*startTime))) : 0;
    const std::string left = HV_Timer::GetShortTimeInTextFromMin(total - passed);
    timeLeftText->SetText("Time Left : " + (isReady ? "00" : left));
    miningProgress->SetFillAmount(isReady ? 1 : total > 0 ? float(passed / total) : 0);
    statusText->SetText(isReady ? "Status : Ready" : "Status : Refining");
    collectButton->object().SetActive(isReady);
}

Task<> ActiveHVXMiningItem::CollectHVXAmount() {
    const BusyButton busy(collectButton);
    const ActiveHVXMiningData collected = mining;
    const auto reply =
        co_await HV_Requests::instance()->CollectHVXFromMining(std::to_string(collected.id), collected.type);
    const Ref<ActiveMiningUi> list = ActiveMiningUi::exists() ? ActiveMiningUi::instance() : nullptr;
    if (!reply.success) {
        ShowFailure(reply);
        if (list && !reply.isAnswered) co_await list->LoadActiveHVXMinings();
        co_return;
    }
    if (list) list->RemoveHVXMining(collected);
    if (GcConvertionUi::exists()) GcConvertionUi::instance()->UpdateAndDisplayHVXCollectSuccessPanel(collected.amount);
}

}  // namespace harvale
