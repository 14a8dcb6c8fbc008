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
    const XPStats first{
        .league = "Novice", .level = 0, .badge_url = defaultBadge, .cpoints = 0, .tpoints = 100, .status = "previous"};
    return XPStanding{neighbour(current->level - 1).value_or(first), *current, neighbour(current->level + 1)};
}

float XPStanding::Progress() const {
    // Where the first level begins is a guess: it can lie behind its end, or behind the player.
    const double start = previous.tpoints > current.tpoints ? 0 : previous.tpoints;
    const double length = current.tpoints - start;
    if (length == 0) return 1;  // levels that end at the same points have no way between them
    return std::clamp(float(WholePart((current.cpoints - start) / length * 100)) / 100, 0.F, 1.F);
}

std::string XPStanding::Points() const {
    return Lobby::ConvertToDecimals(current.cpoints, false) + " / " + Lobby::ConvertToDecimals(current.tpoints, false);
}

}  // namespace harvale
