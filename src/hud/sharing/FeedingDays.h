#pragma once
/// Counts the days in a row on which the player has fed animals.

#include <vector>

#include "engine/text/DateTime.h"

namespace harvale {

struct AnimalHealthData;

class FeedingDays {
public:
    /// Counts the days anew from the server's list of health changes, newest first. Animals lose health by themselves;
    /// every other change counts as a feeding.
    void Take(const std::vector<AnimalHealthData>& history);
    /// Counts a feeding. Returns true if it is the first one on its day.
    bool Feed(DateTime now);
    int Count() const { return days; }

private:
    int days = 0;
    DateTime lastDay;
};

}  // namespace harvale
