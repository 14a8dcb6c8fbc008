#pragma once
/// The board of the older farm: the cows that the player has, and the first banner.

#include "core/ImageLoader.h"
#include "farm/older/AnimalTypeAssetCard.h"

namespace harvale {

class OlderBoard : public Component {
    HARVALE_COMPONENT(OlderBoard)
protected:
    void OnStart() override;

private:
    Needed<AnimalTypeAssetCard> animal;
    Needed<ImageLoader> loader;
    Needed<Image> banner;
};

}  // namespace harvale
