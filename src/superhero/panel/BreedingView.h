#pragma once
/// How a breeding looks on cards and panes, and in which order the cards of several stand.

#include <string>
#include <vector>

#include "core/widgets/CardList.h"
#include "engine/text/DateTime.h"
#include "engine/ui/Graphic.h"
#include "server/records/Superhero.h"

namespace harvale {

/// The egg grows, waits to be hatched, or is one no more.
enum class BreedingState { Running, Ready, Ended };
BreedingState StateOf(const Breedings& breeding);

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

/// Whether the egg was fed, a row for each day. `daysOf` lists them from its start until now.
struct DayRows {
    std::vector<DateTime> (*daysOf)(DateTime start, DateTime now);
    std::string_view dayForm;
};
/// On how many of them it was.
int ShowFedDays(CardList& rows, const Breedings& breeding, const DayRows& days);

/// The first of the list, then what goes on, the latest first, then what has hatched.
std::vector<Breedings> InCardOrder(const std::vector<Breedings>& breedings);

}  // namespace harvale
