#pragma once
/// The JSON files of `data/`, built into the program: the catalogue, the game's rules, the farms to start with.

#include <string_view>

#include "localserver/base/Json.h"

namespace localserver {

/// The file's content by its name without ".json". The file must be there.
const Json& SeedData(std::string_view name);
/// Null when there is no such file.
const Json* FindSeedData(std::string_view name);

}  // namespace localserver
