#include "core/HV_Timer.h"

#include <cstdlib>

#include "core/DurationText.h"
#include "core/ports/LaunchFacts.h"
#include "engine/base/Clock.h"
#include "engine/text/Text.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HV_Timer, Component, timerIsRunning, currentDateTime)

DateTime HV_Timer::GetCurrentTime() {
    if (currentDateTime.IsEarliest()) {
        if (!timerIsRunning) TakeServerTime();
        Tick();
    }
    return currentDateTime;
}

void HV_Timer::TakeServerTime() {
    const std::optional<DateTime> serverTime = DateTime::ParseExact(launchFacts->serverTime);
    if (!serverTime) return;
    curFrame = *serverTime;
    initTimeStamp = Clock::Get().RealSeconds();
    timerIsRunning = true;
}

void HV_Timer::OnFrame() {
    if (!timerIsRunning) TakeServerTime();
    Tick();
}

void HV_Timer::Tick() {
    const double now = Clock::Get().RealSeconds();
    if (!timerIsRunning || now < nextUpdate) return;
    nextUpdate = std::floor(now) + 0.05;
    currentDateTime = curFrame.AddSeconds(now - initTimeStamp);
    HV_Time.Raise(currentDateTime);
}

// --- Differences -----------------------------------------------------------------------------------------------------

int HV_Timer::GetCurrentTimeDiffInMin(const std::string& oldTime) {
    return WholeUnits((GetCurrentTime() - DateTime::Parse(oldTime)).Minutes());
}
int HV_Timer::GetCurrentTimeDiffInHours(const std::string& oldTime) {
    return std::abs(GetCurrentTimeDiffInMin(oldTime)) / 60;
}
int HV_Timer::GetCurrentTimeDiffInDays(const std::string& oldTime) {
    return WholeUnits((GetCurrentTime() - DateTime::Parse(oldTime)).Days());
}
int HV_Timer::GetTimeDiffInDays(const std::string& oldTime, const std::string& newTime) {
    return WholeUnits((DateTime::Parse(newTime) - DateTime::Parse(oldTime)).Days());
}
double HV_Timer::GetActivityTimeLeftInMin(DateTime endTime) {
    return (endTime - GetCurrentTime()).Minutes();
}
double HV_Timer::GetActivityTimeConsumedInMin(DateTime startTime) {
    return (GetCurrentTime() - startTime).Minutes();
}
double HV_Timer::GetActivityTimeConsumedInSec(DateTime startTime) {
    return (GetCurrentTime() - startTime).Seconds();
}

// --- Texts -----------------------------------------------------------------------------------------------------------

std::string HV_Timer::GetShortTimeInTextFromMin(double minutes) {
    const DurationParts t = DurationParts::OfMinutes(minutes);
    if (t.days > 0) return ReplaceAll(fmt::format("{} days {} hrs", t.days, t.hours), " 0 hrs", "");
    if (t.hours > 0) return ReplaceAll(fmt::format("{} hrs {} mins", t.hours, t.minutes), " 0 mins", "");
    return t.minutes > 0 ? fmt::format("{} mins", t.minutes) : "";
}

std::string HV_Timer::GetFormatedTimeFromHours(double hours) {
    const DurationParts t = DurationParts::OfMinutes(hours * 60);
    if (t.days > 0) return ReplaceAll(fmt::format("{}d {}h {}m", t.days, t.hours, t.minutes), " 0m", "");
    if (t.hours > 0) return ReplaceAll(fmt::format("{}h {}m", t.hours, t.minutes), " 0m", "");
    if (t.minutes > 0) return ReplaceAll(fmt::format("{}m {}s", t.minutes, t.seconds), " 0s", "");
    return t.seconds > 0 ? fmt::format("{}s", t.seconds) : "";
}

std::string HV_Timer::GetShortTimeInMinTextFromHours(double hours) {
    const DurationParts t = DurationParts::OfMinutes(hours * 60);
    if (t.days > 0) return ReplaceAll(fmt::format("{}d {}h ", t.days, t.hours), " 0h", "");
    return GetFormatedTimeFromHours(hours);
}

std::string HV_Timer::GetShortTimeInMinTextFromMin(double minutes) {
    const DurationParts t = DurationParts::OfMinutes(minutes);
    if (t.days > 0) return ReplaceAll(fmt::format("{}d {}h", t.days, t.hours), " 0h", "");
    if (t.hours > 0) return ReplaceAll(fmt::format("{}h {}m", t.hours, t.minutes), " 0m", "");
    if (t.minutes > 0) return fmt::format("{}m", t.minutes);
    return t.seconds > 0 ? fmt::format("{}s", t.seconds) : "";
}

std::string HV_Timer::GetLongTimeInTextFromMin(double minutes) {
    const DurationParts t = DurationParts::OfMinutes(minutes);
    const std::string upToMinutes = fmt::format("{}m {}s", t.minutes, t.seconds);
    if (t.days > 0) return ReplaceAll(fmt::format("{}d {}h {}", t.days, t.hours, upToMinutes), " 0s", "");
    if (t.hours > 0) return ReplaceAll(fmt::format("{}h {}", t.hours, upToMinutes), " 0s", "");
    if (t.minutes > 0) return ReplaceAll(upToMinutes, " 0s", "");
    return t.seconds > 0 ? fmt::format("{}s", t.seconds) : "";
}

std::string HV_Timer::TimeFormatFix(const std::string& time) {
    const std::string plain = ReplaceAll(ReplaceAll(time, "T", " "), "Z", "");
    return plain.substr(0, plain.find('.'));
}

}  // namespace harvale
