#include "crops_animals/sheds/ShedMood.h"

#include <algorithm>

#include "core/ports/SuperheroHouse.h"
#include "server/records/Animals.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

bool IsAnyBreeding() {
    const std::vector<AssetInfo> heroes = AllAssetsData::instance()->GetAssetsDataInShed(AssetIds::SUPER_HERO_SHED_ID);
    return std::any_of(heroes.begin(), heroes.end(),
                       [](const AssetInfo& hero) { return superheroHousePort.runningBreedings(hero.id) > 0; });
}

}  // namespace

ShedMood MoodOf(const AnimalShelter& shed, const ShedNeeds& needs) {
    const bool isHouse = shed.shelterId == AssetIds::SUPER_HERO_SHED_ID;
    if (needs.animals == 0) return isHouse ? ShedMood::NoHeroes : ShedMood::Empty;
    if (needs.feed.empty()) {
        if (!isHouse) return ShedMood::Grazing;
        return IsAnyBreeding() ? ShedMood::HeroesBreeding : ShedMood::HeroesAway;
    }
    if (shed.GetFeedStatus() != AnimalShelter::FeedStatus::FED) return ShedMood::Hungry;
    return isHouse ? ShedMood::HeroesFed : ShedMood::Fed;
}

std::string StatusOf(const AnimalShelter& shed) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    if (catalogue->GetAssetsDataInShed(shed.shelterId).empty()) return "SHED IS EMPTY!";
    const std::string animals = ShedKindOf(shed.shelterId).animals;
    return animals + (catalogue->GetAnimalFeedData(shed.shelterId) ? " are fed for today" : " are hungry!");
}

}  // namespace harvale
