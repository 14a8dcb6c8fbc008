#pragma once
/// The superhero house on the player's own farm. The number of units that the player adds to it decides its level and
/// its number of rooms. A room takes a man and a woman; their powers can be switched off.
///
///     if (ShHouse::instance()->CanDowngradeHouse()) ShHouse::instance()->RemoveHouse();
///
/// It shows the player the result of each request about rooms and powers.

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "server/Response.h"
#include "server/records/Settings.h"
#include "session/AssetInfo.h"

namespace harvale {

struct ShRoom;

class ShHouse : public SingletonMono<ShHouse> {
    HARVALE_COMPONENT(ShHouse)
public:
    static inline ProcessValue<bool> isPowerOn{false};
    static constexpr int maximumHouseDeployedLimit = 4;  ///< most units that the house can have

    int housesCount = 0;  ///< units that the house has
    int houseLevel = 0, roomsCount = 0;
    SuperHeroConfig superHeroConfig;

    int GetRoomsCount(int housesCount) const;
    int GetHouseLevel(int deployedHouses) const;
    int RequiredHousesToUpgrade() const;

    // --- Units ---

    /// Adds a unit, unless the house has all its rooms or the server refuses.
    void PlaceHouse();
    void RemoveHouse();
    void UpdateHouseCount();
    /// True if the house can lose a unit without closing an occupied room.
    bool CanDowngradeHouse() const;
    /// Number of the highest occupied room; 0 if all are empty.
    int GetMaxActiveRoom() const;

    // --- Rooms and powers ---

    /// All rooms that were ever occupied. They are loaded before the house is created.
    static const std::vector<ShRoom>& GetShRooms();
    /// Null for a room that was never occupied.
    static const ShRoom* FindRoom(int roomNo);
    /// Raised when the number of rooms changes, or who lives in them.
    static inline ProcessValue<Event<>> onRoomsChanged;
    Task<Response> AddShRoom(int roomNo, std::string shAssetId, bool isMale);
    Task<Response> RemoveShRoom(int roomNo, std::string shAssetId, bool isMale);
    Task<bool> UpdateShPowers(bool isOn);

protected:
    void OnStart() override;

private:
    const AssetInfo& Info() const { return GetComponent<PlacedAsset>()->info; }
    int CountUnits() const;
    void SHhouseUpdate(int inc);
    void ShowLevelChange(int newLevel, int inc) const;
    void ChangeHouseLevel(int level);
    void SendSurplusBack();
    static bool IsOccupied(int roomNo);
    Task<> RemoveUnit();
    Task<> HandleRoomReply(ResponseOf<ShRoom> reply, int roomNo, std::string success);

    bool isRemoving = false;
};

}  // namespace harvale
