#pragma once
/// How the egg and the baby of each pair look.

#include <string>

#include "server/records/Superhero.h"

namespace harvale {

/// A pair that the table lacks has the plain egg.
ShBabyAssetDetail GetBabyItemDetails(const std::string& maleAssetId, const std::string& femaleAssetId);

}  // namespace harvale
