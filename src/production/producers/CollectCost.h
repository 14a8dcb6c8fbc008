#pragma once
/// What collecting takes from the barn: power for water, grease for power.
///
///     if (const Maybe<CollectCost> cost = CollectCost::Of("well", 20); cost && !cost->IsCovered()) ...

#include <string>

#include "server/Maybe.h"

namespace harvale {

struct CollectCost {
    std::string assetId;
    double amount = 0;

    /// For so much water or power. None where collecting is free, as on the practice farm.
    static Maybe<CollectCost> Of(const std::string& producerId, int waiting);
    /// The player has that much, and no other chore will use it up.
    bool IsCovered() const;
};

}  // namespace harvale
