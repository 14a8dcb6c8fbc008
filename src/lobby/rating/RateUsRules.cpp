#include "lobby/rating/RateUsRules.h"

#include "server/records/Settings.h"

namespace harvale {

int CountVisit(int counter, DateTime lastVisit, DateTime today) {
    const double days = (today - lastVisit).Days();
    if (lastVisit.IsEarliest() || days > 1) return 1;
    return days == 1 ? counter + 1 : counter;
}

bool MayAskAgain(DateTime rated, DateTime later, DateTime today, const RateUsConfig& rules) {
    return (rated.IsEarliest() || (today - rated).Days() >= rules.rate_us_cool_off_time_in_days) &&
           (later.IsEarliest() || (today - later).Days() >= rules.remind_me_later_time);
}

}  // namespace harvale
