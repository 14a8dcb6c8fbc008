#pragma once
/// Asks the server how much water and power waits on the player's farm, and collects it. This component is part of the
/// farm's interface and begins as soon as the farm is there.

#include "engine/scene/Singletons.h"
#include "production/producers/StorageStructure.h"
#include "server/IdMap.h"

namespace harvale {

class StorageStructManager : public SingletonMono<StorageStructManager> {
    HARVALE_COMPONENT(StorageStructManager)
public:
    void UpdateStoragesAsync() { Run(Refresh()); }
    /// The server's latest record of a producer. None before the first one has come, and for producers without a rule.
    Maybe<StorageCollect> GetStorage(const std::string& assetId) const;
    /// The building that stands for all units of that asset.
    static Ref<StorageStructure> FindStructure(const std::string& assetId);

    /// Collects what waits in a producer. On a failure tells the player and returns false.
    Task<bool> CollectResources(AssetInfo producer, Storage rule, int amount);

    // Adds or removes a unit. If the server refuses, the player is told.
    static void DeployStructure(const AssetInfo& producer);
    static void RemoveStructure(const AssetInfo& producer);

protected:
    void OnStart() override;

private:
    Task<bool> Refresh();
    Routine RefreshUntilKnown();
    void Take(const StorageCollect& stored, int asked);
    void CountUnitsAnew();

    // Loads and collects are numbered together. A load doesn't change a producer that was collected after the load had
    // begun, and changes nothing when a later load has already arrived.
    int lastNumber = 0, lastAnswered = 0;
    IdMap<int> collectedAt;
    RoutineId refreshing;

    IdMap<StorageCollect> storageDic;  // by the producer's asset
};

}  // namespace harvale
