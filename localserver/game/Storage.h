#pragma once
/// The water and power structures of a farm, as its player and its visitors see them.

#include "localserver/game/Player.h"

namespace localserver {

Json::List StoragesOf(World& world, Player& player);

/// Lets a new producer fill from now on. Does nothing for other assets.
void BeginFilling(World& world, Player& player, const std::string& asset);

}  // namespace localserver
