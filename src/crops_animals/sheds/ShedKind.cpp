#include "crops_animals/sheds/ShedKind.h"

#include "session/AssetIds.h"

namespace harvale {

namespace {

constexpr ShedKind kinds[] = {
    {1, ShedType::Cow, 1, AssetIds::BLACK_BULL, "Cows"}, {2, ShedType::Hen, 2, AssetIds::EAGGER, "Hens"},
    {3, ShedType::Horse, 4, AssetIds::ZING, "Horses"},   {4, ShedType::Goat, 3, AssetIds::BLACK_SHINE, "Goats"},
    {6, ShedType::Pig, 5, AssetIds::MUD, "Pigs"},        {superheroHouseId, ShedType::Other, 0, "", "Superheroes"},
};

const ShedKind& FindKind(int ShedKind::*number, int wanted) {
    for (const ShedKind& kind : kinds) {
        if (kind.*number == wanted) return kind;
    }
    return kinds[0];
}

}  // namespace

const ShedKind& ShedKindOf(int shedId) {
    return FindKind(&ShedKind::id, shedId);
}

const ShedKind& ShedKindOfBarnTab(int tab) {
    return FindKind(&ShedKind::barnTab, tab);
}

}  // namespace harvale
