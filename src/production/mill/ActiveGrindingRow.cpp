#include "production/mill/ActiveGrindingRow.h"

#include "core/ImageLoadHelper.h"
#include "core/PriceText.h"
#include "engine/scene/GameObject.h"
#include "engine/text/DateTime.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

/// None for an order that still waits.
std::optional<double> SecondsDone(const CropGrinding& order) {
    const auto started = DateTime::ParseExact(order.startedAt), now = DateTime::ParseExact(order.currentTime);
    return started && now ? std::optional(std::floor((*now - *started).Seconds())) : std::nullopt;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(ActiveGrindingRow, Component, miningImage, miningNameTxt, miningAmountTxt, miningFeeTxt,
                         minigStatusTxt, miningStatusImage, progressBar, progressSlider)

void ActiveGrindingRow::LoadActiveMiningData(const CropGrinding& order) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    if (const Shared<AssetDetails> crop = catalogue->GetAssetDetails(order.cropAsset)) {
        ImageLoadHelper::LoadImage(crop->image, miningImage, 0, true);
        miningNameTxt->SetText(crop->name);
    }
    miningAmountTxt->SetText(std::to_string(order.cropAmount));
    miningFeeTxt->SetText(NumberText(order.fee) + " " + ToUpper(catalogue->launchData->settings.mill_fee_currency));

    const std::optional<double> secondsDone = SecondsDone(order);
    updateTime = secondsDone.has_value();
    progressBar->SetActive(updateTime);
    miningStatusImage->state = updateTime ? "chosen" : "";
    minigStatusTxt->SetText("In Queue");
    if (!updateTime) return;
    progressSlider->InitiateSlider(
        float(order.grindingTime) * 60, [this] { onFinishedCallBack(); }, float(*secondsDone));
    minigStatusTxt->SetText(progressSlider->GetRemainingSeconds());
}

void ActiveGrindingRow::OnFrame() {
    if (updateTime) minigStatusTxt->SetText(progressSlider->GetRemainingSeconds());
}

void ActiveGrindingRow::onFinishedCallBack() {
    updateTime = false;
    object().SetActive(false);
}

}  // namespace harvale
