#pragma once
/// The player's level and the ones before and after it.

#include <optional>

#include "server/records/Experience.h"

namespace harvale {

struct XPStanding {
    XPStats previous, current;
    std::optional<XPStats> next;  ///< none at the highest level

    /// Finds the player's level in the server's list; none if no level there is marked as his. If the level below is
    /// missing, level 0 with `defaultBadge` takes its place.
    static std::optional<XPStanding> Find(const std::vector<XPStats>& levels, const std::string& defaultBadge);
    /// The player's progress within his level, rounded down to hundredths: 0.4567 gives 0.45.
    float Progress() const;
    /// "5.28K / 6.00K"
    std::string Points() const;
};

}  // namespace harvale
