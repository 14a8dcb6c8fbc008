#pragma once

#include "session/AssetDetails.h"

namespace harvale {

/// An exchange page or the store can be opened for it.
bool CanBuy(const AssetDetails& asset);
/// Opens that page: the asset's market if it has one, else the store.
void OpenBuyAsset(const AssetDetails& asset);

}  // namespace harvale
