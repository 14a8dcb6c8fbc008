#pragma once
/// The superheroes that the player has, for the older panel.

#include <string_view>
#include <vector>

namespace harvale {

struct Asset;

/// AssetIds::GEN_0 or GEN_1A for the heroes in two fixed lists, GEN_1B for all others.
const char* GenerationOf(std::string_view shId);
bool IsMaleSh(const Asset& hero);

/// The player's superheroes, in the order of the catalogue.
std::vector<Asset> OwnedSh();
/// The player's superheroes of the first generation: only they can have a room and an egg.
std::vector<Asset> OwnedGen0Sh(bool isMale);
/// True if the superheroes are fed. If not, they can't leave their room, and their powers can't be switched off.
bool CheckIfSuperherosAreFed();

}  // namespace harvale
