#include "lobby/levels/XPStanding.h"

#include <algorithm>

#include "engine/text/Numbers.h"
#include "hud/Lobby.h"

namespace harvale {

std::optional<XPStanding> XPStanding::Find(const std::vector<XPStats>& levels, const std::string& defaultBadge) {
    const auto current =
        std::find_if(levels.begin(), levels.end(), [](const XPStats& level) { return level.status == "current"; });
    if (current == levels.end()) return std::nullopt;
    const auto neighbour = [&](int number) -> std::optional<XPStats> {
        const auto found = std::find_if(levels.begin(), levels.end(), [=](const XPStats& level) {
            return level.status == "ignore" && level.level == number;
        });
        return found == levels.end() ? std::nullopt : std::optional(*found);
    };
    constexpr double usualBeginning = 100;
    const XPStats first{.league = "Novice",
                        .level = 0,
                        .badge_url = defaultBadge,
                        .cpoints = 0,
                        .tpoints = current->tpoints > usualBeginning ? usualBeginning : 0,
                        .status = "previous"};
    return XPStanding{neighbour(current->level - 1).value_or(first), *current, neighbour(current->level + 1)};
}

/// 1 when both levels end at the same points.
float XPStanding::Progress() const {
    const double length = current.tpoints - previous.tpoints;
    if (length == 0) return 1;
    return std::clamp(float(Truncate((current.cpoints - previous.tpoints) / length * 100)) / 100, 0.F, 1.F);
}

std::string XPStanding::Points() const {
    return Lobby::ConvertToDecimals(current.cpoints, false) + " / " + Lobby::ConvertToDecimals(current.tpoints, false);
}

}  // namespace harvale
