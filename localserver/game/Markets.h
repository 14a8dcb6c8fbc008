#pragma once
/// The figures of one market, as the snapshot and the price stream show them.

#include "localserver/game/World.h"

namespace localserver {

/// `market` is a row of data/market.json.
Json TickerOf(const World& world, const Json& market);

}  // namespace localserver
