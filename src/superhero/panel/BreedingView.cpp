#include "superhero/panel/BreedingView.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "engine/scene/GameObject.h"
#include "superhero/house/EggTable.h"
#include "superhero/house/HeroView.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/panel/BreedFeedStatusItem.h"

namespace harvale {

BreedingState StateOf(const Breedings& breeding) {
    if (!breeding.endedAt.empty()) return BreedingState::Ended;
    return breeding.readyAt.empty() ? BreedingState::Running : BreedingState::Ready;
}

std::string TypeText(std::string type) {
    std::erase(type, '_');
    return type;
}

std::string TypeInWords(std::string type) {
    std::ranges::replace(type, '_', ' ');
    return type;
}

std::string PairText(const Breedings& breeding) {
    return fmt::format("{} X {}", HeroName(breeding.maleAsset), HeroName(breeding.femaleAsset));
}

std::string BabyText(const Breedings& breeding) {
    return breeding.babyAsset.empty() ? TypeText(breeding.type) : HeroName(breeding.babyAsset);
}

void ShowPair(const Breedings& breeding, const PairImages& images) {
    const bool hasBaby = !breeding.babyAsset.empty();
    ShowHero(breeding.maleAsset, images.male);
    ShowHero(breeding.femaleAsset, images.female);
    images.egg->object().SetActive(!hasBaby);
    images.baby->object().SetActive(hasBaby);
    if (hasBaby)
        ShowHero(breeding.babyAsset, images.baby);
    else
        ImageLoadHelper::LoadImage(GetBabyItemDetails(breeding.maleAsset, breeding.femaleAsset).eggImg, images.egg);
}

int ShowFedDays(CardList& rows, const Breedings& breeding, const DayRows& days) {
    const std::vector<DateTime>& meals = ShHouseManager::instance()->FedAt(breeding.id);
    const std::optional<DateTime> start = DateTime::ParseExact(breeding.startedAt);
    const DateTime now = HV_Timer::instance()->GetCurrentTime();
    int fed = 0;
    rows.Show<BreedFeedStatusItem>(
        start ? days.daysOf(*start, now) : std::vector<DateTime>(), [&](BreedFeedStatusItem& row, DateTime day) {
            const auto isThatDay = [day](DateTime meal) { return meal.StartOfDay() == day.StartOfDay(); };
            const bool isFed = std::ranges::any_of(meals, isThatDay);
            fed += isFed;
            row.Init(day.Text(days.dayForm), isFed);
        });
    return fed;
}

std::vector<Breedings> InCardOrder(const std::vector<Breedings>& breedings) {
    std::vector<Breedings> cards;
    for (const Breedings& breeding : breedings) {
        const bool goesOn = breeding.endedAt.empty() && !cards.empty();
        cards.insert(goesOn ? cards.begin() + 1 : cards.end(), breeding);
    }
    return cards;
}

}  // namespace harvale
