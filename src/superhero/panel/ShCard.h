#pragma once
/// A superhero of the first tab: how many of them the player owns, how many look after an egg, and how many live in
/// rooms.

#include "engine/ui/Graphic.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/panel/ShFilter.h"

namespace harvale {

class ShCard : public Component {
    HARVALE_COMPONENT(ShCard)
public:
    void Init(const ShHouseManager::ShData& hero);
    bool Matches(const ShFilter& filter) const { return filter.Allows(generation, assetName, shId); }

protected:
    void OnSecond() override;

private:
    Needed<Image> shImg;
    Needed<Text> shNameTxt, shGenTxt, totalTxt, breedingTxt, activeTxt;
    std::string shId, generation, assetName;
};

/// "gen1A" as the player reads it: "GEN 1A".
std::string GenerationText(std::string generation);

}  // namespace harvale
