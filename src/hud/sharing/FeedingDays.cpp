#include "hud/sharing/FeedingDays.h"

#include "server/records/Animals.h"

namespace harvale {

void FeedingDays::Take(const std::vector<AnimalHealthData>& history) {
    FeedingDays found;
    for (auto change = history.rbegin(); change != history.rend(); ++change) {
        if (change->healthChangeBy >= 0) found.Feed(DateTime::Parse(change->createdAt));
    }
    *this = found;
}

bool FeedingDays::Feed(DateTime now) {
    const DateTime today = now.StartOfDay();
    if (today == lastDay) return false;
    days = today == lastDay.AddDays(1) ? days + 1 : 1;
    lastDay = today;
    return true;
}

}  // namespace harvale
