#include "superhero/house/ShHouse.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/PopupPanel.h"
#include "core/ports/ShownFarm.h"
#include "engine/text/Numbers.h"
#include "farm/FarmEvents.h"
#include "farm/placing/ObjectSaving.h"
#include "farm/scene/GameManager.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "server/records/Account.h"
#include "server/records/Farm.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"
#include "superhero/house/HeroView.h"
#include "superhero/house/HouseTables.h"
#include "superhero/house/ShHouseAnim.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShHouse, Component, housesCount, houseLevel, roomsCount)

namespace {

constexpr const char* powersPaused = "sh_abilities_paused";  ///< name of a player setting

bool IsOff(const std::string& pausedSetting) {
    return ParseInteger<int>(pausedSetting).value_or(0) != 0;
}

/// True if the player's settings say that the powers are on. Without such a setting they count as off.
bool ReadPowers() {
    bool isOn = false;
    for (const HV_PlayerSettings& setting : *LoadGameData::instance()->GetPlayerSettings()) {
        if (setting.name == powersPaused) isOn = !IsOff(setting.value);
    }
    return isOn;
}

}  // namespace

void ShHouse::OnStart() {
    if (shownFarm == FarmType::COPLAYER_FARM) return;
    const Shared<LaunchData> launch = AllAssetsData::instance()->launchData;
    if (launch) superHeroConfig = launch->settings.superhero_config;
    isPowerOn = ReadPowers();
    housesCount = CountUnits();
    SHhouseUpdate(0);
    const auto recount = [this](const AssetInfo& unit) {
        if (unit.id == Info().id) UpdateHouseCount();
    };
    Listen(farmEvents->onObjectPlaced, recount);
    Listen(farmEvents->onObjectSentBack, recount);
    Listen(LoadGameData::instance()->onRenewed, [this](FarmList list) {
        if (list == FarmList::Positions) UpdateHouseCount();
        if (list == FarmList::Rooms) onRoomsChanged->Raise();
    });
}

int ShHouse::GetRoomsCount(int houses) const {
    return RoomsOf(superHeroConfig, houses);
}

int ShHouse::GetHouseLevel(int deployedHouses) const {
    return LevelOf(superHeroConfig, deployedHouses);
}

int ShHouse::RequiredHousesToUpgrade() const {
    return houseLevel >= superHeroConfig.maxLevel ? 0 : UnitsToNextLevel(superHeroConfig, housesCount);
}

// --- Units -----------------------------------------------------------------------------------------------------------

void ShHouse::PlaceHouse() {
    constexpr int mostRooms = 3;  // a house with more rooms takes no further unit
    if (roomsCount > mostRooms) {
        return PopupPanel::ShowToast("Superhero house cannot be upgraded past level 3!");
    }
    GameManager::instance()->FocusCameraPos(transform().Position(), true);
    Run(GetComponent<ObjectSaving>()->AddUnit());
}

void ShHouse::RemoveHouse() {
    if (!isRemoving) Run(RemoveUnit());
}

/// Takes back the last unit: the house stands at the position of the first one.
Task<> ShHouse::RemoveUnit() {
    const std::vector<AssetInfo> units = AllAssetsData::instance()->GetSpecificAssetsDataOnLand(Info().id);
    if (units.empty()) co_return;
    isRemoving = true;
    const Response reply = co_await GetComponent<ObjectSaving>()->RemoveUnit(units.back().positionId);
    isRemoving = false;
    if (reply.success && HasObject()) SendSurplusBack();
}

int ShHouse::CountUnits() const {
    const std::vector<ObjPosition>& stored = *AllAssetsData::instance()->assetObjPositions;
    return int(std::ranges::count(stored, Info().objectId, &ObjPosition::objId));
}

void ShHouse::UpdateHouseCount() {
    const int before = std::exchange(housesCount, CountUnits());
    SHhouseUpdate(housesCount - before);
}

/// `inc` is the change in the number of units. It is 0 for the first count, about which the player gets no message.
void ShHouse::SHhouseUpdate(int inc) {
    const std::vector<AssetInfo> units = AllAssetsData::instance()->GetSpecificAssetsDataOnLand(Info().id);
    GetComponent<PlacedAsset>()->info.positionId = units.empty() ? 0 : units.front().positionId;
    roomsCount = GetRoomsCount(housesCount);
    const int level = GetHouseLevel(housesCount);
    ShowLevelChange(level, inc);
    ChangeHouseLevel(level);
    if (inc != 0) onRoomsChanged->Raise();
    SendSurplusBack();
}

void ShHouse::ShowLevelChange(int newLevel, int inc) const {
    if (inc < 0) {
        PopupPanel::ShowToast(fmt::format("{} {}",
                                          newLevel == houseLevel ? "Undeployed a house. Current house level is"
                                                                 : "Your superhero house is downgraded to level",
                                          newLevel),
                              PopupMessageType::SUCCESS);
    } else if (inc > 0 && newLevel != houseLevel) {
        PopupPanel::ShowToast(fmt::format("Your superhero house is upgraded to level {}", newLevel),
                              PopupMessageType::SUCCESS);
        if (newLevel == 1) GameManager::instance()->FocusCameraPos(transform().Position(), true);
    }
}

void ShHouse::ChangeHouseLevel(int level) {
    houseLevel = level;
    if (ShHouseAnim::exists()) ShHouseAnim::instance()->ChangeShHouseLevel(level);
}

/// Takes back one unit if the house has too many, unless an occupied room would close. Each success calls this again.
void ShHouse::SendSurplusBack() {
    if (housesCount > maximumHouseDeployedLimit && CanDowngradeHouse()) RemoveHouse();
}

bool ShHouse::CanDowngradeHouse() const {
    if (houseLevel <= 0) return false;
    for (int room = GetRoomsCount(housesCount - 1) + 1; room <= GetRoomsCount(housesCount); ++room) {
        if (IsOccupied(room)) return false;
    }
    return true;
}

int ShHouse::GetMaxActiveRoom() const {
    int room = GetRoomsCount(housesCount);
    while (room > 0 && !IsOccupied(room)) --room;
    return room;
}

// --- Rooms -----------------------------------------------------------------------------------------------------------

const std::vector<ShRoom>& ShHouse::GetShRooms() {
    return *AllAssetsData::instance()->shRooms;
}

const ShRoom* ShHouse::FindRoom(int roomNo) {
    return FindBy(GetShRooms(), &ShRoom::roomNo, roomNo);
}

bool ShHouse::IsOccupied(int roomNo) {
    const ShRoom* room = FindRoom(roomNo);
    return room && !(room->maleSh.empty() && room->femaleSh.empty());
}

Task<Response> ShHouse::AddShRoom(int roomNo, std::string shAssetId, bool isMale) {
    const auto reply = co_await HV_Requests::instance()->AddShRoom(roomNo, shAssetId, isMale);
    co_await HandleRoomReply(reply, roomNo,
                             fmt::format("Superhero {} is added to Room{}", HeroName(shAssetId), roomNo));
    co_return reply;
}

Task<Response> ShHouse::RemoveShRoom(int roomNo, std::string shAssetId, bool isMale) {
    const auto reply = co_await HV_Requests::instance()->RemoveShRoom(roomNo, shAssetId, isMale);
    co_await HandleRoomReply(reply, roomNo,
                             fmt::format("Superhero {} is removed from Room{}", HeroName(shAssetId), roomNo));
    co_return reply;
}

/// Takes over the room from the reply. Without one, loads all rooms: the server may have made the change.
Task<> ShHouse::HandleRoomReply(ResponseOf<ShRoom> reply, int roomNo, std::string success) {
    if (reply.success && reply.result && reply.result->roomNo == roomNo) {
        std::vector<ShRoom>& rooms = *AllAssetsData::instance()->shRooms;
        if (ShRoom* known = FindBy(rooms, &ShRoom::roomNo, roomNo))
            *known = *reply.result;
        else
            rooms.push_back(*reply.result);
        PopupPanel::ShowToast(success, PopupMessageType::SUCCESS);
    } else {
        if (reply.MayBeDone())
            PopupPanel::ShowToast("The house did not answer. It may have been done all the same: look at the rooms.",
                                  PopupMessageType::FAILURE);
        else
            ShowFailure(reply);
        if (reply.isLoggedIn) co_await LoadGameData::instance()->Renew(FarmList::Rooms);
    }
    if (exists()) onRoomsChanged->Raise();  // if the player visits another farm by now, there is no house to update
}

// --- Powers ----------------------------------------------------------------------------------------------------------

Task<bool> ShHouse::UpdateShPowers(bool isOn) {
    const auto reply = co_await HV_Requests::instance()->UpdatePlayerSettings(powersPaused, isOn ? 0 : 1);
    const Ref<LoadGameData> loader = LoadGameData::instance();
    if (reply.success) {
        isOn ? PopupPanel::ShowToast("Superhero power is turned on.", PopupMessageType::SUCCESS)
             : PopupPanel::ShowToast("Superhero powers is turned off.");
        if (reply.result) PutLast(*loader->GetPlayerSettings(), &HV_PlayerSettings::name, *reply.result);
    } else if (!reply.isAnswered) {
        const bool isKnown = co_await loader->LoadPlayerSettings();
        PopupPanel::ShowToast(isKnown ? "The house did not answer. The switch shows what the server knows."
                                      : "The house did not answer. Try the switch again later.",
                              PopupMessageType::FAILURE);
    } else {
        ShowFailure(reply);
    }
    isPowerOn = ReadPowers();
    co_return reply.success;
}

}  // namespace harvale
