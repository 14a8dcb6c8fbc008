#pragma once
/// The superhero house of the own farm. It grows with each unit that the player places on it: the units give its level,
/// the level its look and its rooms. A room takes a man and a woman; their powers can be switched off.
///
///     if (ShHouse::instance()->CanDowngradeHouse()) ShHouse::instance()->RemoveHouse();
///
/// It tells the player how each request has ended.

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "server/Response.h"
#include "server/records/Farm.h"
#include "server/records/Settings.h"
#include "session/AssetInfo.h"

namespace harvale {

class ShHouse : public SingletonMono<ShHouse> {
    HARVALE_COMPONENT(ShHouse)
public:
    static inline ProcessValue<bool> isPowerOn{false};
    static constexpr int maximumHouseDeployedLimit = 4;  ///< units that can stand there

    int housesCount = 0;  ///< units that stand there
    int houseLevel = 0, roomsCount = 0;
    SuperHeroConfig superHeroConfig;

    int GetRoomsCount(int housesCount) const;
    int GetHouseLevel(int deployedHouses) const;
    int RequiredHousesToUpgrade() const;

    // --- Units ---

    /// The server keeps it or not: a refusal changes nothing.
    void PlaceHouse();
    void RemoveHouse();
    void UpdateHouseCount();
    /// One unit less would close no room in which somebody lives.
    bool CanDowngradeHouse() const;
    /// The highest room in which somebody lives; 0 when all are empty.
    int GetMaxActiveRoom() const;

    // --- Rooms and powers ---

    /// Those that somebody has ever lived in. The list comes before the house does.
    static const std::vector<ShRoom>& GetShRooms();
    /// None for a room that was never used.
    static const ShRoom* FindRoom(int roomNo);
    /// How many rooms there are, or who lives in them.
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
    void TellChange(int newLevel, int inc) const;
    void ChangeHouseLevel(int level);
    void SendSurplusBack();
    static bool IsOccupied(int roomNo);
    Task<> TakeUnitBack();
    Task<> TakeAnswer(ResponseOf<ShRoom> reply, int roomNo, std::string success);

    bool isRemoving = false;
};

}  // namespace harvale
