#pragma once

#include <string>

namespace harvale {

/// Whether the last field or tree of a kind has just been placed. The balance follows with a delay.
bool AreAllPlaced(const std::string& assetId);

/// Takes one more object of an asset out of the barn, puts it on the free cells nearest to the camera, and asks the
/// player whether it may stay there.
void PlaceAssetOnFarm(int objectId, const std::string& assetId, const std::string& assetName);

}  // namespace harvale
