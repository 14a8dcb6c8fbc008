#pragma once

#include <string>

namespace harvale {

/// Takes one more object of an asset out of the barn, puts it on the free cells nearest to the camera, and asks the
/// player whether it may stay there. The barn, the menu of a field and the task list use it.
void PlaceAssetOnFarm(int objectId, const std::string& assetId, const std::string& assetName);

}  // namespace harvale
