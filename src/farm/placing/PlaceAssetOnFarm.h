#pragma once

#include <string>

namespace harvale {

/// True for a field or tree when the player has none of that kind left to place. Doesn't rely on the balance alone,
/// which follows with a delay.
bool AreAllPlaced(const std::string& assetId);

/// Takes one more object of an asset out of the barn, puts it on the free cells nearest to the camera, and asks the
/// player whether it may stay there.
void PlaceAssetOnFarm(int objectId, const std::string& assetId, const std::string& assetName);

}  // namespace harvale
