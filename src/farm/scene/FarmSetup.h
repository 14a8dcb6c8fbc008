#pragma once
/// Builds the player's own farm, or the practice farm, from the stored positions, and keeps the lists of what stands
/// there:
///
///     if (const Ref<GameObject> field = FarmSetup::instance()->GetPlacedObjectByPosId(crop.positionId)) ...
///
/// Each of the two farms has its own `FarmSetup`, which starts when that farm is shown.

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Singletons.h"
#include "farm/grid/Grid.h"
#include "session/AssetInfo.h"

namespace harvale {

enum class FarmList;
struct NewGridPosition;

class FarmSetup : public SingletonShown<FarmSetup> {
    HARVALE_COMPONENT(FarmSetup)
public:
    /// Raised when all objects of the farm exist. Their crops follow a little later.
    static inline Event<> onFarmLoaded;
    /// True once fields and trees show the crops that the server has.
    bool isFarmCropsLoaded = false;

    /// Whether the stored layout was made for the present ground. Only the player's own farm may have an older one.
    static bool CheckNewTerrainStatus();
    /// None for an asset that has no template.
    Ref<GameObject> PlaceAssetOnFarm(const AssetInfo& asset);

    // The objects on the farm. The lists may contain destroyed ones, which searches skip.
    using Objects = std::vector<Ref<GameObject>>;

    void AddPlacedObjectToList(Ref<GameObject> object) { placedObjects.push_back(object); }
    const Objects& GetPlacedObjects() const { return placedObjects; }
    Ref<GameObject> GetPlacedObjectByPosId(int positionId) const;
    void RemovePlacedObjectByPosId(int positionId);

    void AddShedObject(Ref<GameObject> object) { shedObjects.push_back(object); }
    const Objects& GetShedObjects() const { return shedObjects; }
    Ref<GameObject> GetAnimalShedObjectByObjectId(int objectId) const;
    void RemoveShedObjectByPosId(int positionId);

    /// Water and power structures.
    void AddStorageObject(Ref<GameObject> object) { storageObjects.push_back(object); }
    const Objects& GetStorageObjects() const { return storageObjects; }
    Ref<GameObject> GetStorageObjectByPosId(int positionId) const;
    void RemoveStorageObjectByPosId(int positionId);

    std::vector<AssetInfo> GetAllActiveObjectsOnLand() const;
    /// Searches all three lists.
    Ref<GameObject> GetAssetObjectByPosId(int positionId) const;

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    Routine Build();
    void LoadFarm();
    void PlaceAll(const std::vector<AssetInfo>& assets);
    void RestoreCrops();
    void ShowRenewed(FarmList list);
    void MatchObjects();
    void ClearCrops();
    void ShowFarm();

    // An older layout is moved to the present ground once (TerrainShift.cpp).
    void ShiftToNewTerrain();
    std::vector<NewGridPosition> AutoPositionAssets(const std::vector<AssetInfo>& assets, Carpet carpet);
    static Task<> SaveShift(std::vector<NewGridPosition> positions);

    Objects placedObjects, shedObjects, storageObjects;
    Needed<GameObject> buildingsRoot;  // shown with the placed objects
    Ref<GameObject> farmLoadUiObject;  // covers the farm while it is built
};

}  // namespace harvale
