#include "localserver/base/GameTime.h"

#include <algorithm>
#include <cstdio>
#include <ctime>

namespace localserver {
namespace {

std::tm Parts(int64_t seconds) {
    const auto time = std::time_t(seconds);
    std::tm parts{};
    gmtime_r(&time, &parts);
    return parts;
}

std::string Format(int64_t seconds, const char* format) {
    const std::tm parts = Parts(seconds);
    char text[40];
    return std::string(text, std::strftime(text, sizeof text, format, &parts));
}

int64_t SecondsOf(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return now.tv_sec;
}

}  // namespace

/// Seconds since the machine has started, which no correction of its clock moves; `standingAt_` while that is set.
int64_t GameTime::Ticks() const {
    const int64_t standing = standingAt_;
    return standing ? standing : SecondsOf(CLOCK_BOOTTIME);
}

int64_t GameTime::Now() const {
    return Ticks() + ahead_;
}

int64_t GameTime::Machine() const {
    const int64_t standing = standingAt_;
    return standing ? standing : SecondsOf(CLOCK_REALTIME);
}

void GameTime::Begin(int64_t lastNow, int64_t lastMachine) {
    const int64_t machine = Machine(), latest = std::max(lastNow, lastMachine);
    const int64_t gained = std::max<int64_t>(0, machine - lastMachine);
    ahead_ = (machine >= latest ? machine : latest + gained) - Ticks();
}

void GameTime::Set(int64_t seconds) {
    ahead_ = 0;
    standingAt_ = seconds;
}

void GameTime::Step(int64_t seconds) {
    (standingAt_ ? standingAt_ : ahead_) += seconds;
}

std::string GameTime::DayName(int64_t seconds) {
    static constexpr const char* days[] = {"sunday",   "monday", "tuesday", "wednesday",
                                           "thursday", "friday", "saturday"};
    return days[Parts(seconds).tm_wday];
}

std::string GameTime::Write(int64_t seconds) {
    return Format(seconds, "%Y-%m-%d %H:%M:%S");
}

int64_t GameTime::Read(std::string_view text) {
    std::tm parts{};
    const std::string copy(text);
    if (std::sscanf(copy.c_str(), "%d-%d-%d%*c%d:%d:%d", &parts.tm_year, &parts.tm_mon, &parts.tm_mday, &parts.tm_hour,
                    &parts.tm_min, &parts.tm_sec) != 6) {
        return 0;
    }
    parts.tm_year -= 1900;
    parts.tm_mon -= 1;
    return int64_t(timegm(&parts));
}

}  // namespace localserver
