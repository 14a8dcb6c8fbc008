#pragma once
/// Goods that the player crafts to get HVX.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

struct HVXMiningGood {
    std::string assetId, assetName;
    std::string iconUrl;
    double hvxBase = 0;    ///< HVX for one, without the bonus
    double hvxAmount = 0;  ///< HVX for one, with the bonus
    double bonusPercentage = 0;
    int timeRequired = 0;              ///< hours at difficulty 1
    OrderedMap<Decimal> requirements;  ///< what crafting one takes, by asset id

    HARVALE_RECORD(HVXMiningGood, assetId, assetName, iconUrl, hvxBase, hvxAmount, bonusPercentage, timeRequired,
                   requirements)
};

/// Reads the server's list, up to the first good that lacks something. If the text is no list, returns the goods that
/// come with the game instead.
std::vector<HVXMiningGood> ReadCraftableGoods(const std::string& text);

}  // namespace harvale
