#pragma once
/// What happens on a farm by itself, whether its player looks or not: mills grind, miners dig, hungry animals weaken,
/// tournaments end.

#include "localserver/game/Player.h"

namespace localserver {

/// Brings a player's farm up to date with the time since the last call.
void CatchUp(World& world, Player& player);

// `CatchUp` calls these functions.
namespace accounts {
void CatchUp(World& world, Player& player);
}
namespace animals {
void CatchUp(World& world, Player& player);
}
namespace mills {
void CatchUp(World& world, Player& player);
}
namespace storage {
void CatchUp(World& world, Player& player);
}
namespace jobs {
void CatchUp(World& world, Player& player);
}
namespace games {
void CatchUp(World& world, Player& player);
}
namespace wallet {
void CatchUp(World& world, Player& player);
}

}  // namespace localserver
