#pragma once
/// What an asset yields at each feeding, harvest or collection, and what that uses up, by the server's rules:
///
///     for (const auto& [assetId, amount] : GetTakes(cow)) ...      // 2 corn feed, 1 water
///
/// `GetGives` and `GetTakes` return nothing for assets without a rule.

#include <algorithm>

#include "server/IdMap.h"
#include "server/Maybe.h"
#include "server/records/LaunchData.h"
#include "session/AssetDetails.h"

namespace harvale {

/// Amounts of several assets, by asset id.
using Amounts = IdMap<float>;
inline bool operator==(const Amounts& one, const Amounts& other) {
    return std::ranges::equal(one, other);
}

Amounts GetGives(const AssetDetails& asset);
/// For animals, this is today's feed: on Sundays they eat something else.
Amounts GetTakes(const AssetDetails& asset);

/// True for fields. What they yield depends on the seed, so `GetGives` returns nothing for them.
bool IsCropLand(std::string_view assetId);

}  // namespace harvale
