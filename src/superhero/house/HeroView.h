#pragma once
/// Name and picture of a superhero, from the catalogue.

#include <string>

#include "engine/ui/Graphic.h"

namespace harvale {

/// Returns the id itself if the catalogue doesn't have it.
std::string HeroName(const std::string& assetId);
void ShowHero(const std::string& assetId, const Ref<Image>& image);

}  // namespace harvale
