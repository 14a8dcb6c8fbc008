#include "superhero/panel/ParentChoice.h"

#include "superhero/house/HeroView.h"

namespace harvale {

void ParentChoice::Offer(std::vector<std::string> shIds, const std::string& prompt) const {
    heroes = std::move(shIds);
    std::vector<std::string> names{prompt};
    for (const std::string& hero : heroes) names.push_back(HeroName(hero));
    dropdown->SetOptions(names);
    Choose();
}

void ParentChoice::Choose() const {
    const int place = dropdown->Value();
    chosen = place > 0 ? heroes.at(size_t(place) - 1) : "";
    image->object().SetActive(!chosen.empty());
    if (!chosen.empty()) ShowHero(chosen, image);
}

}  // namespace harvale
