#pragma once
/// What the placed objects of a kind wait for. The barn shows this beside the chosen asset.

#include <string>
#include <vector>

#include "economy/PictureFact.h"

namespace harvale {

/// One line for each thing that fields or trees of this kind wait for, with their number.
std::vector<Fact> CropsThatWait(const std::string& assetId);

/// An alert such as "READY TO HARVEST" if an object of this kind is ripe or full; "" otherwise.
std::string AlertOf(const std::string& assetId);

}  // namespace harvale
