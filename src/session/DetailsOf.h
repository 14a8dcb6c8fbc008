#pragma once
/// Returns the catalogue's record of an asset. An unknown asset gets a record without a picture, whose name is the id:
/// some panels have to name every asset.

#include <string>

#include "session/AssetDetails.h"
#include "session/Shared.h"

namespace harvale {

Shared<AssetDetails> DetailsOf(const std::string& assetId);

}  // namespace harvale
