#pragma once
/// The state of the animals in a shed, as the card over the shed shows it.

#include "crops_animals/sheds/AnimalShelter.h"

namespace harvale {

enum class ShedMood { Hungry, Fed, Grazing, Empty, HeroesFed, HeroesAway, HeroesBreeding, NoHeroes };
HARVALE_ENUM(ShedMood, Hungry, Fed, Grazing, Empty, HeroesFed, HeroesAway, HeroesBreeding, NoHeroes)

ShedMood MoodOf(const AnimalShelter& shed, const ShedNeeds& needs);
/// The line below the shed's name.
std::string StatusOf(const AnimalShelter& shed);

}  // namespace harvale
