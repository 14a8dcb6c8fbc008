#pragma once
/// What collecting takes from the barn: power for water, grease for power.
///
///     if (const Maybe<CollectCost> cost = CollectCost::Of("well", 20); cost && !cost->IsCovered()) ...

#include <string>

#include "engine/text/Decimal.h"
#include "server/Maybe.h"

namespace harvale {

struct CollectCost {
    std::string assetId;
    Decimal amount;

    /// What it costs to collect `waiting` units of water or power. None where collecting is free, as on the practice
    /// farm.
    static Maybe<CollectCost> Of(const std::string& producerId, int waiting);
    /// True when the player can pay the cost beside what the farmer's chores have reserved. `taken` is the part of it
    /// that the farmer has already taken along.
    bool IsCovered(Decimal taken = 0) const;
    /// Says what is missing, and where to get it.
    void OfferToBuy(const std::string& producerId) const;
};

}  // namespace harvale
