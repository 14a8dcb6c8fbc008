#pragma once
/// What a superhero is called and looks like, by the catalogue.

#include <string>

#include "engine/ui/Graphic.h"

namespace harvale {

/// The asset's id for one that the catalogue lacks.
std::string HeroName(const std::string& assetId);
void ShowHero(const std::string& assetId, const Ref<Image>& image);

}  // namespace harvale
