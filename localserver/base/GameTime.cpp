#include "localserver/base/GameTime.h"

#include <chrono>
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

}  // namespace

int64_t GameTime::Now() const {
    if (const int64_t standing = standingAt_) return standing;
    using namespace std::chrono;
    return duration_cast<seconds>(system_clock::now().time_since_epoch()).count() + ahead_;
}

void GameTime::Set(int64_t seconds) {
    standingAt_ = seconds;
}

void GameTime::Step(int64_t seconds) {
    if (standingAt_) {
        standingAt_ += seconds;
    } else {
        ahead_ += seconds;
    }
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
