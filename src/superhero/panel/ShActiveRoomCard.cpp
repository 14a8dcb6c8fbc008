#include "superhero/panel/ShActiveRoomCard.h"

#include <fmt/format.h>

#include "server/records/Farm.h"
#include "superhero/house/HeroView.h"
#include "superhero/panel/ShRoomsTab.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShActiveRoomCard, Component, inActiveRoomHolder, activeRoomHolder, roomNumTxt, maleShImg,
                         femaleShImg, maleShNameTxt, femaleShNameTxt, maleShAddBtn, femaleShAddBtn, maleShRemoveBtn,
                         femaleShRemoveBtn, offersRemoval, roomNo, maleShId, femaleShId)

void ShActiveRoomCard::OnCreate() {
    const auto add = [this](bool isMale) { ShRoomsTab::instance()->OpenShAddSelectionPanel(roomNo, isMale); };
    maleShAddBtn->onClick.Add([add] { add(true); });
    femaleShAddBtn->onClick.Add([add] { add(false); });
    maleShRemoveBtn->onClick.Add([this] { return ShRoomsTab::instance()->RemoveSh(roomNo, maleShId, true); });
    femaleShRemoveBtn->onClick.Add([this] { return ShRoomsTab::instance()->RemoveSh(roomNo, femaleShId, false); });
}

void ShActiveRoomCard::Init(int number, bool isActive, const ShRoom* room) {
    roomNo = number;
    maleShId = room ? room->maleSh : "";
    femaleShId = room ? room->femaleSh : "";
    roomNumTxt->SetText(fmt::format("ROOM {}", roomNo));
    activeRoomHolder->SetActive(isActive);
    inActiveRoomHolder->SetActive(!isActive);
    Show({maleShImg, maleShNameTxt, maleShAddBtn, maleShRemoveBtn}, maleShId, "Add Male");
    Show({femaleShImg, femaleShNameTxt, femaleShAddBtn, femaleShRemoveBtn}, femaleShId, "Add Female");
}

void ShActiveRoomCard::Show(const Place& place, const std::string& shId, const char* textForNobody) {
    const bool isFree = shId.empty();
    place.image->object().SetActive(!isFree);
    place.remove->object().SetActive(!isFree && offersRemoval);
    place.add->object().SetActive(isFree);
    if (isFree) return place.name->SetText(textForNobody);
    place.name->SetText(HeroName(shId));
    ShowHero(shId, place.image);
}

}  // namespace harvale
