#include "superhero/older/ShRoomInfo.h"

#include "superhero/house/HeroView.h"
#include "superhero/older/ShRoomStrip.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShRoomInfo, Component, shMaleNameTxt, shMaleVacantTxt, shFemaleNameTxt, shFemaleVacantTxt,
                         shMaleImg, shFemaleImg, shMaleSelect, shFemaleSelect)

void ShRoomInfo::OnCreate() {
    shMaleSelect->onClick.Add([this] { Select(true); });
    shFemaleSelect->onClick.Add([this] { Select(false); });
}

void ShRoomInfo::SetShRoomInfo(const ShRoom& shown) {
    room = shown;
    Show({shMaleNameTxt, shMaleVacantTxt, shMaleImg, shMaleSelect}, room.maleSh);
    Show({shFemaleNameTxt, shFemaleVacantTxt, shFemaleImg, shFemaleSelect}, room.femaleSh);
}

void ShRoomInfo::Show(const Place& place, const std::string& shId) {
    const bool isVacant = shId.empty();
    place.vacant->object().SetActive(isVacant);
    place.name->object().SetActive(!isVacant);
    place.image->object().SetActive(!isVacant);
    place.select->SetCaption(isVacant ? "Select" : "Remove");
    if (isVacant) return;
    place.name->SetText(HeroName(shId));
    ShowHero(shId, place.image);
}

void ShRoomInfo::Select(bool isMale) {
    const std::string& hero = isMale ? room.maleSh : room.femaleSh;
    if (hero.empty())
        ShRoomStrip::instance()->ActivateAddShRoomSlot(room.roomNo, isMale);
    else
        ShRoomStrip::instance()->ActivateRemoveShRoomSlot(room.roomNo, hero, isMale);
}

}  // namespace harvale
