#include "superhero/older/ShBreedingItem.h"

#include "engine/ui/Toggle.h"
#include "superhero/house/HeroView.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/older/ShBreedingChamber.h"
#include "superhero/panel/BreedingView.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShBreedingItem, Component, shMaleImage, shFemaleImage, shEggImage, shBabyImage,
                         feedStatusImage, pairText, generationText, feedStatusText)

namespace {

struct FeedStatus {
    const char *icon, *text;
};

FeedStatus StatusOf(const Breedings& breeding) {
    if (!breeding.babyAsset.empty()) return {"check", "Hatched"};
    if (breeding.daysLeft <= 0) return {"star", "Ready"};
    const bool isHungry = ShHouseManager::instance()->CanBeFedToday(breeding);
    return isHungry ? FeedStatus{"feed", "Not fed"} : FeedStatus{"check", "Fed today"};
}

}  // namespace

void ShBreedingItem::OnCreate() {
    GetComponent<Toggle>()->onChosen.Add(
        [this] { ShBreedingChamber::instance()->UpdateBreedingChamberDisplay(currentBreeding); });
}

void ShBreedingItem::SetBreedingData(const Breedings& shown) {
    currentBreeding = shown;
    ShowPair(shown, {shMaleImage, shFemaleImage, shEggImage, shBabyImage});
    pairText->SetText(PairText(shown));
    generationText->SetText(shown.babyAsset.empty() ? TypeInWords(shown.type) : HeroName(shown.babyAsset));
    OnSecond();
}

void ShBreedingItem::OnSecond() {
    const FeedStatus status = StatusOf(currentBreeding);
    feedStatusImage->SetIcon(status.icon);
    feedStatusText->SetText(status.text);
}

}  // namespace harvale
