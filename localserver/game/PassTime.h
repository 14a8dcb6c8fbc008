#pragma once
/// What happens on a farm by itself, whether its player looks or not: mills grind, miners dig, hungry animals weaken,
/// tournaments end.

#include "localserver/game/Player.h"

namespace localserver {

/// Brings a player's farm up to date with the time since the last call.
void PassTime(World& world, Player& player);

// `PassTime` calls these functions.
namespace accounts {
void PassTime(World& world, Player& player);
}
namespace animals {
void PassTime(World& world, Player& player);
}
namespace mills {
void PassTime(World& world, Player& player);
}
namespace storage {
void PassTime(World& world, Player& player);
}
namespace jobs {
void PassTime(World& world, Player& player);
}
namespace games {
void PassTime(World& world, Player& player);
}
namespace wallet {
void PassTime(World& world, Player& player);
}

}  // namespace localserver
