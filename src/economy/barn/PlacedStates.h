#pragma once
/// What the player's objects on the farm wait for, for whoever looks at their kind in the barn.

#include <string>
#include <vector>

#include "economy/PictureFact.h"

namespace harvale {

/// Fields or trees of that kind, those that wait for the same thing together.
std::vector<Fact> CropsThatWait(const std::string& assetId);

/// What should be done at one of them now, in capitals; "" for nothing.
std::string AlertOf(const std::string& assetId);

}  // namespace harvale
