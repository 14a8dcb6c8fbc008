#include "core/ProgressSlider.h"

#include "core/DurationText.h"
#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ProgressSlider, Component, fillImg, imgAmount, startsWithSeconds)

void ProgressSlider::OnStart() {
    if (startsWithSeconds > 0) InitiateSlider(startsWithSeconds, {}, 0);
}

void ProgressSlider::InitiateSlider(float endVal, std::function<void()> callBack, float startVal) {
    InitiateSliderWithOutFill(endVal, std::move(callBack), startVal);
    if (fillImg) fillImg->SetFillAmount(0);
}

void ProgressSlider::InitiateSliderWithOutFill(float endVal, std::function<void()> callBack, float startVal) {
    finishedCallBack = std::move(callBack);
    imgAmount = 0;
    endSeconds = endVal;
    startSeconds = doneSeconds = startVal;
    initTimeStamp = Clock::Get().RealSeconds();
    isRunning = true;
}

void ProgressSlider::OnFrame() {
    if (!isRunning) return;
    Advance();
    if (imgAmount >= 1) Finish();
}

void ProgressSlider::Advance() {
    const double now = Clock::Get().RealSeconds();
    if (now < nextUpdate) return;
    nextUpdate = std::floor(now) + 0.05;
    doneSeconds = now - initTimeStamp + startSeconds;
    imgAmount = endSeconds > 0 ? float(doneSeconds / endSeconds) : 1;
    if (fillImg) fillImg->SetFillAmount(imgAmount);
}

void ProgressSlider::Finish() {
    isRunning = false;
    // Calls a copy: the callback may start the bar again, which replaces `finishedCallBack`.
    const std::function<void()> callBack = finishedCallBack;
    if (callBack) callBack();
}

// --- Texts -----------------------------------------------------------------------------------------------------------

double ProgressSlider::GetRemainingTimeInSec() const {
    constexpr double clockError = 1e-3;  // seconds; a rounding error must not take off a whole second
    return std::floor(endSeconds - doneSeconds + clockError);
}

std::string ProgressSlider::GetRemainingSeconds() const {
    return GetRemainingTime(Duration{int64_t(GetRemainingTimeInSec()) * 1'000'000});
}
std::string ProgressSlider::GetRemainingTimeShort() const {
    return GetRemainingTimeShort(Duration{int64_t(GetRemainingTimeInSec()) * 1'000'000});
}

std::string ProgressSlider::GetRemainingTime(Duration time) {
    return DurationText(DurationParts(time), duration_form::countdown);
}
std::string ProgressSlider::GetRemainingTimeShort(Duration time) {
    return DurationText(DurationParts(time), duration_form::briefCountdown);
}

int ProgressSlider::GetDiffInSec(const std::string& startTime, const std::string& endTime) {
    return WholeUnits((DateTime::Parse(endTime) - DateTime::Parse(startTime)).Seconds());
}

}  // namespace harvale
