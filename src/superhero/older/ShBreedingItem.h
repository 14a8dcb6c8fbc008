#pragma once
/// A breeding of the older panel: its pair, and whether its egg was fed today. A tap shows it in the chamber.

#include "engine/ui/Graphic.h"
#include "server/records/Superhero.h"

namespace harvale {

class ShBreedingItem : public Component {
    HARVALE_COMPONENT(ShBreedingItem)
public:
    void SetBreedingData(const Breedings& shown);
    int GetBreedingId() const { return currentBreeding.id; }

protected:
    void OnCreate() override;
    void OnSecond() override;

private:
    Needed<Image> shMaleImage, shFemaleImage, shEggImage, shBabyImage, feedStatusImage;
    Needed<Text> pairText, generationText, feedStatusText;
    Breedings currentBreeding;
};

}  // namespace harvale
