#pragma once
/// What the player's objects on the farm wait for, for whoever looks at their kind in the barn.

#include <string>
#include <vector>

namespace harvale {

struct CropWait {
    std::string picture;  ///< of that asset
    std::string text;
    int count = 0;
};

/// Fields or trees of that kind, those that wait for the same thing together.
std::vector<CropWait> CropsThatWait(const std::string& assetId);

/// What should be done at one of them now, in capitals; "" for nothing.
std::string AlertOf(const std::string& assetId);

}  // namespace harvale
