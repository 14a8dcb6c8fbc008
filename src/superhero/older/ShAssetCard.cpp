#include "superhero/older/ShAssetCard.h"

#include "engine/text/Numbers.h"
#include "server/records/Farm.h"
#include "session/AllAssetsData.h"
#include "superhero/house/HeroView.h"
#include "superhero/older/OwnedHeroes.h"
#include "superhero/older/ShRoomStrip.h"
#include "superhero/panel/ShCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShAssetCard, Component, shImage, shHealthBar, shNameText, shCountText, shGenText,
                         selectShButton, isShMale, generation, shId)

void ShAssetCard::OnCreate() {
    selectShButton->onClick.Add([this] { ShRoomStrip::instance()->AddShRoomSlot(shId, isShMale); });
}

void ShAssetCard::SetShAssetData(const Asset& hero) {
    shId = hero.id;
    isShMale = IsMaleSh(hero);
    generation = GenerationOf(shId);
    ShowHero(shId, shImage);
    shNameText->SetText(HeroName(shId));
    shGenText->SetText(GenerationText(generation));
    OnSecond();
}

void ShAssetCard::OnSecond() {
    constexpr float wellFrom = 80;  // percent
    shCountText->SetText(std::to_string(Truncate(AllAssetsData::instance()->GetAvailableBal(shId))));
    const float health = AllAssetsData::instance()->GetAssetHealth(shId);
    shHealthBar->SetFillAmount(health / 100);
    shHealthBar->SetStyle(health >= wellFrom ? "bar.filling.green" : "bar.filling");
}

/// Gives cards that can't be tapped a flat look.
void ShAssetCard::SetInteractable(bool canBeTapped) {
    GetComponent<Image>()->SetStyle(canBeTapped ? "card" : "card.flat");
    selectShButton->SetEnabled(canBeTapped);
}

}  // namespace harvale
