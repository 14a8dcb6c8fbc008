#pragma once
/// A breeding: an egg with the days that are left, one that can hatch, or the young hero.

#include "engine/ui/Button.h"
#include "server/records/Superhero.h"
#include "superhero/panel/ShFilter.h"

namespace harvale {

class ShBreedingCard : public Component {
    HARVALE_COMPONENT(ShBreedingCard)
public:
    void Init(const Breedings& shown);
    int GetId() const { return breeding.id; }
    /// Compares the generation, the names and the father's id.
    bool Matches(const ShFilter& filter) const;

protected:
    void OnCreate() override;
    /// Updates the feed button: each new day, the egg can be fed again.
    void OnSecond() override;

private:
    void LoadUi();

    Needed<Image> shMaleImg, shFemaleImg, eggImg, shBabyImg, shBreedingProgressImg;
    Needed<Text> shBreedingNameTxt, eggGenTxt, shBreedingProgressTimeTxt;
    Needed<GameObject> eggProgressHolder, hatchedHolder;
    Needed<Button> shBreedingFeedBtn, shHatchBtn;
    Breedings breeding;
    std::string names;  // searched for the player's keyword
};

}  // namespace harvale
