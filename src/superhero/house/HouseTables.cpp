#include "superhero/house/HouseTables.h"

#include <algorithm>

namespace harvale {
namespace {

/// Looks up the last row that takes no more than `units`. Returns 0 if there is none.
template <class Row>
int Find(const std::vector<Row>& rows, int Row::*answer, int units) {
    const auto row = std::find_if(rows.rbegin(), rows.rend(), [&](const Row& entry) { return entry.house <= units; });
    return row == rows.rend() ? 0 : (*row).*answer;
}

}  // namespace

int LevelOf(const SuperHeroConfig& rules, int units) {
    return Find(rules.housePerLevel, &HousePerLevel::level, units);
}

int RoomsOf(const SuperHeroConfig& rules, int units) {
    return Find(rules.roomPerHouse, &RoomPerHouse::room, units);
}

int UnitsToNextLevel(const SuperHeroConfig& rules, int units) {
    const int level = LevelOf(rules, units);
    int fewest = 0;
    for (const HousePerLevel& row : rules.housePerLevel) {
        const int missing = row.house - units;
        if (missing <= 0 || LevelOf(rules, row.house) <= level) continue;
        fewest = fewest == 0 ? missing : std::min(fewest, missing);
    }
    return fewest;
}

}  // namespace harvale
