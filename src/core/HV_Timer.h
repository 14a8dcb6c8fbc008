#pragma once
/// The server's clock. Every rule about dates asks it, never the device's clock.
///
///     const DateTime now = HV_Timer::instance()->GetCurrentTime();
///
/// The clock takes the server's time from the launch data once, and then adds the real time that passes. Until these
/// data arrive, it stands still at the first moment of year 1.

#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Singletons.h"
#include "engine/text/DateTime.h"

namespace harvale {

class HV_Timer : public Singleton<HV_Timer> {
    HARVALE_COMPONENT(HV_Timer)
public:
    /// Raised with the new time at nearly every frame.
    Event<DateTime> HV_Time;

    DateTime GetCurrentTime();

    // How long ago a date was, by the server's clock. Texts that are no date count as the first moment of year 1.
    int GetCurrentTimeDiffInMin(const std::string& oldTime);    ///< below 0 for a date in the future
    int GetCurrentTimeDiffInHours(const std::string& oldTime);  ///< 2 for a date 2 hours ago or 2 hours ahead
    int GetCurrentTimeDiffInDays(const std::string& oldTime);
    static int GetTimeDiffInDays(const std::string& oldTime, const std::string& newTime);
    double GetActivityTimeLeftInMin(DateTime endTime);
    double GetActivityTimeConsumedInMin(DateTime startTime);
    double GetActivityTimeConsumedInSec(DateTime startTime);

    // Texts for a length of time; "" for 0 and below.
    static std::string GetShortTimeInTextFromMin(double minutes);     ///< "1 days 1 hrs"; "" for less than a minute
    static std::string GetFormatedTimeFromHours(double hours);        ///< "1d 2h 30m"
    static std::string GetShortTimeInMinTextFromHours(double hours);  ///< "2d 3h " with a final space, but "3h 5m"
    static std::string GetShortTimeInMinTextFromMin(double minutes);  ///< "2d 3h"
    static std::string GetLongTimeInTextFromMin(double minutes);      ///< "1d 2h 3m 4s"

    /// A date as servers write it, without zone and fraction: "2024-05-01T10:20:30.123Z" gives "2024-05-01 10:20:30".
    static std::string TimeFormatFix(const std::string& time);
    /// Parses a date as servers write it; none for any other text.
    static std::optional<DateTime> ServerDate(const std::string& time);

protected:
    void OnStart() override { SynchronizeClock(); }
    void OnFrame() override;

private:
    void SynchronizeClock();
    void Tick();

    bool timerIsRunning = false;
    DateTime curFrame;         // the server's time when the clock started
    double initTimeStamp = 0;  // real seconds when the clock started
    double nextUpdate = 0.05;  // real seconds from which the next tick is due
    DateTime currentDateTime;
};

}  // namespace harvale
