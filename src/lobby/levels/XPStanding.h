#pragma once
/// Where the player stands: his level and the ones beside it.

#include <optional>

#include "server/records/Experience.h"

namespace harvale {

struct XPStanding {
    XPStats previous, current;
    std::optional<XPStats> next;  ///< none at the highest level

    /// None when no level is marked as the player's own. Without a level below it there is a first one, with this
    /// badge.
    static std::optional<XPStanding> Find(const std::vector<XPStats>& levels, const std::string& defaultBadge);
    /// How far the player is within his level, in whole hundredths: 0.4567 gives 0.45.
    float Progress() const;
    /// "5.28K / 6.00K"
    std::string Points() const;
};

}  // namespace harvale
