#pragma once

#include <string>

namespace harvale {

/// Whether the player can get more of an asset: on the exchange or in the store. Not in the tutorial.
bool CanBuyAsset(const std::string& assetId);
/// Leads him there. Nothing in the tutorial.
void BuyAsset(const std::string& assetId);

}  // namespace harvale
