#pragma once

#include <string>

#include "session/AssetDetails.h"

namespace harvale {

/// The shop's texts about what an asset yields, and in what time.
struct AssetYield {
    std::string yield = "N.A", requiredTime = "N.A";
    std::string capacity;  ///< what a producer, such as a well, can hold; "" for other assets
    bool isKnown = false;  ///< false if the shop has nothing to show here

    static AssetYield Of(const AssetDetails& asset);
};

}  // namespace harvale
