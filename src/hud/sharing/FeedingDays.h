#pragma once
/// Counts the days in a row on which the player has fed animals.

#include <vector>

#include "engine/text/DateTime.h"
#include "server/records/Names.h"

namespace harvale {

class FeedingDays {
public:
    /// The server's list of changes of health, newest first. Animals lose health by themselves; all else is feeding.
    void Take(const std::vector<AnimalHealthData>& history);
    /// True when it is the day's first feeding.
    bool Feed(DateTime now);
    int Count() const { return days; }

private:
    int days = 0;
    DateTime lastDay;
};

}  // namespace harvale
