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
        if (!timerIsRunning) SynchronizeClock();
        Tick();
    }
    return currentDateTime;
}

void HV_Timer::SynchronizeClock() {
    const std::optional<DateTime> serverTime = DateTime::ParseExact(launchFacts->serverTime);
    if (!serverTime) return;
    curFrame = *serverTime;
    initTimeStamp = Clock::Get().RealSeconds();
    timerIsRunning = true;
}

void HV_Timer::OnFrame() {
    if (!timerIsRunning) SynchronizeClock();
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
    return DurationText(DurationParts::OfMinutes(minutes), duration_form::words);
}
std::string HV_Timer::GetFormatedTimeFromHours(double hours) {
    return DurationText(DurationParts::OfMinutes(hours * 60), duration_form::toMinutes);
}
std::string HV_Timer::GetShortTimeInMinTextFromHours(double hours) {
    const DurationParts t = DurationParts::OfMinutes(hours * 60);
    return DurationText(t, duration_form::briefToSeconds) + (t.days > 0 ? " " : "");
}
std::string HV_Timer::GetShortTimeInMinTextFromMin(double minutes) {
    return DurationText(DurationParts::OfMinutes(minutes), duration_form::brief);
}
std::string HV_Timer::GetLongTimeInTextFromMin(double minutes) {
    return DurationText(DurationParts::OfMinutes(minutes), duration_form::whole);
}

std::string HV_Timer::TimeFormatFix(const std::string& time) {
    const std::string plain = ReplaceAll(ReplaceAll(time, "T", " "), "Z", "");
    return plain.substr(0, plain.find('.'));
}

std::optional<DateTime> HV_Timer::ServerDate(const std::string& time) {
    return DateTime::ParseExact(TimeFormatFix(time));
}

}  // namespace harvale
