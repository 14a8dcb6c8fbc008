#include "crops_animals/sheds/ShedKind.h"

#include "session/AssetIds.h"

namespace harvale {

namespace {

constexpr ShedKind kinds[] = {
    {AssetIds::COW_SHED_ID, ShedType::Cow, 1, AssetIds::BLACK_BULL, "Cows", AssetIds::P1_COW},
    {AssetIds::HEN_SHED_ID, ShedType::Hen, 2, AssetIds::EAGGER, "Hens", AssetIds::P1_HEN},
    {AssetIds::HORSE_SHED_ID, ShedType::Horse, 4, AssetIds::ZING, "Horses", AssetIds::ZING},
    {AssetIds::GOAT_SHED_ID, ShedType::Goat, 3, AssetIds::BLACK_SHINE, "Goats", AssetIds::P1_GOAT},
    {AssetIds::PIG_SHED_ID, ShedType::Pig, 5, AssetIds::MUD, "Pigs", AssetIds::MUD},
    {AssetIds::SUPER_HERO_SHED_ID, ShedType::Other, 0, "", "Superheroes", AssetIds::HOUSE},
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
