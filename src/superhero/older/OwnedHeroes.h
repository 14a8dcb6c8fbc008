#pragma once
/// Whom the player has, as the older panel sees them.

#include <string_view>
#include <vector>

#include "server/records/Farm.h"

namespace harvale {

/// This panel knows the generations by their heroes (AssetIds::GEN_0...): whoever is new belongs to the last one.
const char* GenerationOf(std::string_view shId);
bool IsMaleSh(const Asset& hero);

/// In the order of the catalogue.
std::vector<Asset> OwnedSh();
/// Those who can have a room and an egg: only the first generation does.
std::vector<Asset> OwnedGen0Sh(bool isMale);
/// Only then they can leave a room, or rest from their powers.
bool CheckIfSuperherosAreFed();

}  // namespace harvale
