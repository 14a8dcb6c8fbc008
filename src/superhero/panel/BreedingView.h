#pragma once
/// How a breeding looks on cards and panes, and in which order the cards of several stand.

#include <string>
#include <vector>

#include "engine/ui/Graphic.h"
#include "server/records/Superhero.h"

namespace harvale {

/// "GEN_1_A" as the player reads it: "GEN1A".
std::string TypeText(std::string type);
/// "Chichu X Healer"
std::string PairText(const Breedings& breeding);
/// The young hero's name; while there is none, the egg's generation.
std::string BabyText(const Breedings& breeding);

struct PairImages {
    const Ref<Image>&male, &female, &egg, &baby;
};
/// The parents, and between them the egg or the young hero.
void ShowPair(const Breedings& breeding, const PairImages& images);

/// The first of the list, then what goes on, the latest first, then what has hatched.
std::vector<Breedings> InCardOrder(const std::vector<Breedings>& breedings);

}  // namespace harvale
