#include "superhero/panel/BreedingView.h"

#include <fmt/format.h>

#include "core/ImageLoadHelper.h"
#include "engine/scene/GameObject.h"
#include "superhero/house/EggTable.h"
#include "superhero/house/HeroView.h"

namespace harvale {

std::string TypeText(std::string type) {
    std::erase(type, '_');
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

std::vector<Breedings> InCardOrder(const std::vector<Breedings>& breedings) {
    std::vector<Breedings> cards;
    for (const Breedings& breeding : breedings) {
        const bool goesOn = breeding.endedAt.empty() && !cards.empty();
        cards.insert(goesOn ? cards.begin() + 1 : cards.end(), breeding);
    }
    return cards;
}

}  // namespace harvale
