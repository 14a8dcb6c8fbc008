#pragma once
/// What an asset gives each time, and what it takes for that, by the server's rules:
///
///     for (const auto& [assetId, amount] : GetTakes(cow)) ...      // 2 corn feed, 1 water
///
/// Nothing for what has no rule.

#include <algorithm>

#include "server/ById.h"
#include "server/Maybe.h"
#include "server/records/LaunchData.h"
#include "session/AssetDetails.h"

namespace harvale {

/// By asset id.
using Amounts = ById<float>;
inline bool operator==(const Amounts& one, const Amounts& other) {
    return std::ranges::equal(one, other);
}

Amounts GetGives(const AssetDetails& asset);
/// Of an animal what it eats today: Sundays have a menu of their own.
Amounts GetTakes(const AssetDetails& asset);

/// What a land gives depends on the seed.
bool IsCropLand(std::string_view assetId);

}  // namespace harvale
