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

    /// For so much water or power. None where collecting is free, as on the practice farm.
    static Maybe<CollectCost> Of(const std::string& producerId, int waiting);
    /// The player has that much, and no other chore will use it up. `taken` is what the farmer has with him.
    bool IsCovered(Decimal taken = 0) const;
    /// Says what is missing, and where to get it.
    void OfferToBuy(const std::string& producerId) const;
};

}  // namespace harvale
