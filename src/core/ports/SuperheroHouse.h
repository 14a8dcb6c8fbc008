#pragma once
/// What the game asks of the superhero house. It stays when a unit comes or goes; while nobody can do that, its menu
/// does not offer it.

#include <string>

#include "core/ports/Port.h"
#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"

namespace harvale {

struct AssetInfo;

struct SuperheroHousePort {
    Port<int()> superheroHouseLevel{"superheroHouseLevel"};
    /// The house can give up a level without sending anybody out of a room.
    Port<bool()> canDowngradeHouse{"canDowngradeHouse"};
    /// How many of a superhero look after an egg.
    Port<int(const std::string& heroId)> runningBreedings{"runningBreedings"};
    Port<void(const AssetInfo&)> addUnit{"superhero house: addUnit"};
    Port<void(const AssetInfo&)> takeUnitBack{"superhero house: takeUnitBack"};
};

inline SuperheroHousePort superheroHousePort;

/// Eggs have come or hatched: others eat at home now.
inline ProcessValue<Event<>> onEatingHeroesChanged;

}  // namespace harvale
