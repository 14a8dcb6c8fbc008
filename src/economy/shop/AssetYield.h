#pragma once

#include <string>

#include "session/AssetDetails.h"

namespace harvale {

/// What an asset brings in, in the shop's words.
struct AssetYield {
    std::string yield = "N.A", requiredTime = "N.A";
    std::string capacity;  ///< of a well or panel; "" for others
    bool isKnown = false;  ///< there is something to tell

    static AssetYield Of(const AssetDetails& asset);
};

}  // namespace harvale
