#pragma once
/// The exchange's figures.

#include "localserver/game/Player.h"

namespace localserver {

/// Fees of a withdrawal: coins pay in their own currency, out of the amount; other assets in HVX, on top.
constexpr double coinFee = 1, assetFee = 4;
constexpr double leastCoins = 10, leastOfAsset = 1;

/// One market as the snapshot and the price stream show it at this time. `market` is a row of data/market.json.
Json TickerOf(const Json& market, int64_t time);

/// The player's trades on the exchange, newest first.
Json::List TradesOf(const World& world, const Player& player);

/// What the player pays for a pack (a row of data/market.json). Players who were invited by a friend pay less.
double PackPrice(const Player& player, const Json& pack);

}  // namespace localserver
