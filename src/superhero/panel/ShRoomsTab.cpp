#include "superhero/panel/ShRoomsTab.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "core/Cover.h"
#include "session/AllAssetsData.h"
#include "superhero/house/ShHouse.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/panel/ShAddRoomOption.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShRoomsTab, Component, rooms, shOptions, shAddSelectionPanel, shAddEmptyHolder, loaderUi,
                         chosenRoom, shAddTitleTxt, shAddBackBtn, shAddBtn, shRoomNo, selectedShToAddInRoom)

void ShRoomsTab::OnStart() {
    Listen(*ShHouse::onRoomsChanged, [this] { LoadRoomsActiveShData(); });
    shAddBackBtn->onClick.Add([this] { CloseShAddSelectionPanel(); });
    shAddBtn->onClick.Add([this] { return AddSh(); });
}

void ShRoomsTab::LoadRoomsActiveShData() {
    const Ref<ShHouse> house = ShHouse::instance();
    std::vector<int> numbers(size_t(house->GetRoomsCount(ShHouse::maximumHouseDeployedLimit)));
    std::iota(numbers.begin(), numbers.end(), 1);
    rooms->Show<ShActiveRoomCard>(numbers, [&](ShActiveRoomCard& card, int number) {
        card.Init(number, number <= house->roomsCount, ShHouse::FindRoom(number));
    });
}

// --- Somebody moves in -----------------------------------------------------------------------------------------------

void ShRoomsTab::OpenShAddSelectionPanel(int roomNo, bool isMale) {
    shRoomNo = roomNo;
    selectedShToAddInRoomIsMale = isMale;
    shAddSelectionPanel->SetActive(true);
    shAddTitleTxt->SetText(isMale ? "Add Male" : "Add Female");
    chosenRoom->Init(roomNo, true, ShHouse::FindRoom(roomNo));
    shOptions->Show<ShAddRoomOption>(Options(),
                                     [](ShAddRoomOption& option, const ShData& hero) { option.Init(hero.shId); });
    OnSecond();
    UpdateShRoomSelection("");
}

std::vector<ShRoomsTab::ShData> ShRoomsTab::Options() const {
    const Ref<ShHouseManager> manager = ShHouseManager::instance();
    return selectedShToAddInRoomIsMale ? manager->GetGen0MaleShList() : manager->GetGen0FemaleShList();
}

void ShRoomsTab::OnSecond() {
    if (!shAddSelectionPanel->IsActiveSelf()) return;
    const auto isOwned = [](const ShData& hero) { return AllAssetsData::instance()->GetAvailableBal(hero.shId) != 0; };
    shAddEmptyHolder->SetActive(std::ranges::none_of(Options(), isOwned));
}

void ShRoomsTab::CloseShAddSelectionPanel() {
    shAddSelectionPanel->SetActive(false);
    shRoomNo = 0;
    selectedShToAddInRoom.clear();
}

void ShRoomsTab::UpdateShRoomSelection(const std::string& shId) {
    selectedShToAddInRoom = shId;
    shAddBtn->SetInteractable(!shId.empty());
    const Shared<AssetDetails> hero = shId.empty() ? nullptr : AllAssetsData::instance()->GetAssetDetails(shId);
    shAddBtn->SetCaption("Get " + (hero ? hero->name : "Superhero"));
}

Task<> ShRoomsTab::AddSh() {
    if (selectedShToAddInRoom.empty()) co_return;
    const Cover cover(loaderUi);
    co_await ShHouse::instance()->AddShRoom(shRoomNo, selectedShToAddInRoom, selectedShToAddInRoomIsMale);
    if (HasObject()) CloseShAddSelectionPanel();
}

Task<> ShRoomsTab::RemoveSh(int roomNo, std::string shId, bool isMale) {
    const Cover cover(loaderUi);
    co_await ShHouse::instance()->RemoveShRoom(roomNo, shId, isMale);
}

}  // namespace harvale
