#pragma once
/// What the catalogue knows of an asset, for panels that have to name it in any case: one that the catalogue lacks goes
/// by its id and has no picture.

#include <string>

#include "session/AssetDetails.h"
#include "session/Shared.h"

namespace harvale {

Shared<AssetDetails> DetailsOf(const std::string& assetId);

}  // namespace harvale
