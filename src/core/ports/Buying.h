#pragma once
/// Lets the player get an asset: on the market, in the store or by mining.

#include <string>

#include "core/ports/Port.h"

namespace harvale {

struct BuyingPort {
    Port<void(const std::string& assetId)> buyAsset{"buyAsset"};
    /// Opens the mining panel's page of assets, and selects this asset if it can be mined.
    Port<void(const std::string& assetId)> mineAsset{"mineAsset"};
};

inline BuyingPort buyingPort;

}  // namespace harvale
