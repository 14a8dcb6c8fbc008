#include "superhero/older/ShRoomStrip.h"

#include <fmt/format.h>

#include "core/Cover.h"
#include "core/HV_Timer.h"
#include "core/PopupPanel.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"
#include "superhero/house/HeroView.h"
#include "superhero/house/ShHouse.h"
#include "superhero/older/OwnedHeroes.h"
#include "superhero/older/ShHousePanel.h"
#include "superhero/older/ShHousePowers.h"
#include "superhero/older/ShRoomInfo.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShRoomStrip, Component, roomCards, roomsScrollRect, roomNumTxt, roomLeftBtn, roomRightBtn,
                         shAddingBackButton, addingPanel, removePanel, addingTitle, addingPanelMsg, removeTitle,
                         removePanelMsg, addingPanelConfirmBtn, removePanelConfirmBtn, loaderUi, currentRoomNo,
                         selectedRoomNo, selectedSh)

namespace {

const char* GenderText(bool isMale) {
    return isMale ? "Male" : "Female";
}

/// Returns an empty room if nobody has ever lived in it.
ShRoom RoomOf(int roomNo) {
    const ShRoom* room = ShHouse::FindRoom(roomNo);
    return room ? *room : ShRoom{.roomNo = roomNo};
}

const std::string& HeroIn(const ShRoom& room, bool isMale) {
    return isMale ? room.maleSh : room.femaleSh;
}

int LockTime() {
    return ShHouse::instance()->superHeroConfig.roomLockTime;
}

/// Minutes for which the place is still locked; 0 or less if it isn't.
int LockedFor(const ShRoom& room, bool isMale) {
    const std::string& leftAt = isMale ? room.maleRemovedAt : room.femaleRemovedAt;
    return leftAt.empty() ? 0 : LockTime() - HV_Timer::instance()->GetCurrentTimeDiffInMin(leftAt);
}

}  // namespace

void ShRoomStrip::OnStart() {
    Listen(*ShHouse::onRoomsChanged, [this] {
        if (ShHousePanel::instance()->isOpened) InitShRooms(false);
    });
    roomLeftBtn->onClick.Add([this] { NavigateRoom(currentRoomNo - 1); });
    roomRightBtn->onClick.Add([this] { NavigateRoom(currentRoomNo + 1); });
    roomsScrollRect->onFocused.Add([this](int place) { NavigateRoom(place + 1); });
    shAddingBackButton->onClick.Add([this] { CancelShAddingAndGoBack(); });
    addingPanelConfirmBtn->onClick.Add([this] { return ConfirmAddingShRoomSlot(); });
    removePanelConfirmBtn->onClick.Add([this] { return ConfirmRemoveShRoomSlot(); });
}

// --- The rooms -------------------------------------------------------------------------------------------------------

void ShRoomStrip::InitShRooms(bool isInitialLoad) {
    std::vector<ShRoom> rooms;
    for (int roomNo = 1; roomNo <= ShHouse::instance()->roomsCount; ++roomNo) rooms.push_back(RoomOf(roomNo));
    roomCards->Show<ShRoomInfo>(rooms, [](ShRoomInfo& card, const ShRoom& room) { card.SetShRoomInfo(room); });
    NavigateRoom(currentRoomNo);
    ShHousePowers::instance()->RefreshShRoomPowerCards(isInitialLoad);
}

void ShRoomStrip::NavigateRoom(int roomNo) {
    const int last = int(roomCards->Count());
    currentRoomNo = std::clamp(roomNo, 1, std::max(last, 1));
    roomsScrollRect->GoTo(currentRoomNo - 1);
    roomNumTxt->SetText(last > 0 ? fmt::format("Room {}", currentRoomNo) : "No room yet");
    roomLeftBtn->object().SetActive(currentRoomNo > 1);
    roomRightBtn->object().SetActive(currentRoomNo < last);
}

void ShRoomStrip::Forget() {
    selectedRoomNo = 0;
    selectedSh.clear();
    currentRoomNo = 1;
    addingPanel->Close();
    removePanel->Close();
}

// --- Somebody moves in -----------------------------------------------------------------------------------------------

void ShRoomStrip::ActivateAddShRoomSlot(int roomNo, bool isMale) {
    const int minutes = LockedFor(RoomOf(roomNo), isMale);
    if (minutes > 0) {
        return PopupPanel::ShowToast(
            fmt::format("Sorry, room slot will be unlocked in next {}hrs {}min", minutes / 60, minutes % 60));
    }
    if (OwnedGen0Sh(isMale).empty())
        return PopupPanel::ShowToast(fmt::format("You don't have any {} superheroes.", GenderText(isMale)));
    selectedRoomNo = roomNo;
    selectedSlotIsMale = isMale;
    ShHousePanel::instance()->OpenShTabAndShowAddableSh(isMale);
    PopupPanel::ShowToast(
        fmt::format("Please tap on an available {} superhero to add to room{}", GenderText(isMale), roomNo));
}

void ShRoomStrip::AddShRoomSlot(const std::string& shAssetId, bool isMale) {
    if (Truncate(AllAssetsData::instance()->GetAvailableBal(shAssetId)) == 0) {
        return PopupPanel::ShowToast("Sorry, you don't have the selected superhero in your account.",
                                     PopupMessageType::FAILURE);
    }
    if (selectedRoomNo == 0) return PopupPanel::ShowToast("Select a free slot in a room to add your superhero.");
    if (isMale != selectedSlotIsMale) return PopupPanel::ShowToast("Please select a male/female superhero");
    selectedSh = shAssetId;
    addingTitle->SetText(fmt::format("Adding {}?", HeroName(selectedSh)));
    addingPanelMsg->SetText(fmt::format(
        "Room slot will be locked for next {} hours once the superhero vacates the occupied room.", LockTime() / 60));
    addingPanel->Open();
}

/// Goes back once the hero lives in the room, even if the reply got lost. `ShHouse` shows the player a failure.
Task<> ShRoomStrip::ConfirmAddingShRoomSlot() {
    addingPanel->Close();
    const Cover cover(loaderUi);
    const std::string hero = selectedSh;
    const int roomNo = selectedRoomNo;
    const bool isMale = selectedSlotIsMale;
    const Response reply = co_await ShHouse::instance()->AddShRoom(roomNo, hero, isMale);
    if (HeroIn(RoomOf(roomNo), isMale) != hero) co_return;
    if (reply.success)
        PopupPanel::ShowToast(fmt::format("{} is successfully added to Room Number {}", HeroName(hero), roomNo),
                              PopupMessageType::SUCCESS);
    CancelShAddingAndGoBack();
}

void ShRoomStrip::CancelShAddingAndGoBack() {
    if (!HasObject() || !ShHousePanel::instance()->isOpened) return;  // the player has left meanwhile
    selectedRoomNo = 0;
    selectedSh.clear();
    ShHousePanel::instance()->CloseShTabAndGoBack();
}

// --- Somebody moves out ----------------------------------------------------------------------------------------------

void ShRoomStrip::ActivateRemoveShRoomSlot(int roomNo, const std::string& shAssetId, bool isMale) {
    if (!CheckIfSuperherosAreFed()) return PopupPanel::ShowToast("Feed the superheros before removing them");
    selectedRoomNo = roomNo;
    selectedSlotIsMale = isMale;
    selectedSh = shAssetId;
    removeTitle->SetText(fmt::format("Remove {}?", HeroName(selectedSh)));
    removePanelMsg->SetText(
        fmt::format("Room slot will be locked for next {} hours once the superhero vacates.", LockTime() / 60));
    removePanel->Open();
}

Task<> ShRoomStrip::ConfirmRemoveShRoomSlot() {
    removePanel->Close();
    const Cover cover(loaderUi);
    const std::string hero = selectedSh;
    const int roomNo = selectedRoomNo;
    const bool isMale = selectedSlotIsMale;
    const Response reply = co_await ShHouse::instance()->RemoveShRoom(roomNo, hero, isMale);
    if (HeroIn(RoomOf(roomNo), isMale) == hero) co_return;
    if (reply.success)
        PopupPanel::ShowToast(fmt::format("{} is successfully removed from to Room Number {}", HeroName(hero), roomNo),
                              PopupMessageType::SUCCESS);
    CancelShAddingAndGoBack();
}

}  // namespace harvale
