#include "production/mill/ActiveGrindingRow.h"

#include "core/ImageLoadHelper.h"
#include "engine/scene/GameObject.h"
#include "engine/text/DateTime.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/DetailsOf.h"

namespace harvale {
namespace {

/// Seconds since the mill has begun with an order; none while the order still waits.
std::optional<double> SecondsDone(const CropGrinding& order) {
    const auto started = DateTime::ParseExact(order.startedAt), now = DateTime::ParseExact(order.currentTime);
    return started && now ? std::optional(std::floor((*now - *started).Seconds())) : std::nullopt;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(ActiveGrindingRow, Component, miningImage, miningNameTxt, miningAmountTxt, miningFeeTxt,
                         minigStatusTxt, miningStatusImage, progressBar, progressSlider, isOnboarding)

void ActiveGrindingRow::OnEnable() {
    constexpr float practiceSeconds = 9, practiceSecondsDone = 0.1F;
    if (isOnboarding) StartTimer(practiceSeconds, practiceSecondsDone);
}

void ActiveGrindingRow::LoadActiveMiningData(const CropGrinding& order) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const Shared<AssetDetails> crop = DetailsOf(order.cropAsset);
    ImageLoadHelper::LoadImage(crop->image, miningImage, 0, true);
    miningNameTxt->SetText(crop->name);
    miningAmountTxt->SetText(std::to_string(order.cropAmount));
    miningFeeTxt->SetText(NumberText(order.fee) + " " + ToUpper(catalogue->launchData->settings.mill_fee_currency));

    const std::optional<double> secondsDone = SecondsDone(order);
    progressBar->SetActive(secondsDone.has_value());
    progressSlider->SetEnabled(secondsDone.has_value());  // the row may have counted for another order
    miningStatusImage->state = secondsDone ? "chosen" : "";
    if (secondsDone) return StartTimer(float(order.grindingTime) * 60, float(*secondsDone));
    updateTime = false;
    minigStatusTxt->SetText("In Queue");
}

void ActiveGrindingRow::StartTimer(float seconds, float secondsDone) {
    progressSlider->InitiateSlider(
        seconds, [this] { onFinishedCallBack(); }, secondsDone);
    updateTime = true;
    minigStatusTxt->SetText(progressSlider->GetRemainingSeconds());
}

void ActiveGrindingRow::OnFrame() {
    if (updateTime) minigStatusTxt->SetText(progressSlider->GetRemainingSeconds());
}

void ActiveGrindingRow::onFinishedCallBack() {
    updateTime = false;
    object().SetActive(false);
    onFinished.Raise();
}

}  // namespace harvale
