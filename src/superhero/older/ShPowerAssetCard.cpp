#include "superhero/older/ShPowerAssetCard.h"

#include <fmt/format.h>

#include "superhero/house/HeroView.h"
#include "superhero/panel/ShPowerDescriptions.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShPowerAssetCard, Component, shPowerAssetImage, shNameText, shCountText,
                         shPowerDescriptionText)

void ShPowerAssetCard::SetShPowerCardData(const std::string& shId, int count) {
    ShowHero(shId, shPowerAssetImage);
    shNameText->SetText(HeroName(shId));
    shCountText->SetText(fmt::format("x{}", count));
    shPowerDescriptionText->SetText(std::string(LongPowerText(shId)));
}

}  // namespace harvale
