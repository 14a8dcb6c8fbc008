#pragma once
/// Goods that can be crafted for tokens.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

struct HVXMiningGood {
    std::string assetId, assetName;
    std::string iconUrl;
    double hvxBase = 0;    ///< tokens for one, without bonus
    double hvxAmount = 0;  ///< tokens for one
    double bonusPercentage = 0;
    int timeRequired = 0;              ///< hours at difficulty 1
    OrderedMap<Decimal> requirements;  ///< what one takes, by asset id

    HARVALE_RECORD(HVXMiningGood, assetId, assetName, iconUrl, hvxBase, hvxAmount, bonusPercentage, timeRequired,
                   requirements)
};

/// Reads the server's list. It ends before the first good that lacks something. Where there is no list at all, the
/// goods that the game brings along take its place.
std::vector<HVXMiningGood> ReadCraftableGoods(const std::string& text);

}  // namespace harvale
