#pragma once
/// Pictures of the egg and the baby for each pair of superheroes.

#include <string>

#include "server/records/Superhero.h"

namespace harvale {

/// Returns a plain egg and baby for pairs that aren't in the table.
ShBabyAssetDetail GetBabyItemDetails(const std::string& maleAssetId, const std::string& femaleAssetId);

}  // namespace harvale
