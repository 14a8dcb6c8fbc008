#pragma once
/// Asks the server what waits in the producers of the shown farm, and has it collected. It stands in the farm's
/// interface and begins as soon as the farm is there.

#include "engine/scene/Singletons.h"
#include "production/producers/StorageStructure.h"
#include "server/ById.h"

namespace harvale {

class StorageStructManager : public SingletonMono<StorageStructManager> {
    HARVALE_COMPONENT(StorageStructManager)
public:
    void UpdateStoragesAsync() { Run(Refresh()); }
    /// What the server has said last. None before it has, and for producers without a rule.
    Maybe<StorageCollect> GetStorage(const std::string& assetId) const;
    /// The one that stands there for all units of that asset.
    static Ref<StorageStructure> FindStructure(const std::string& assetId);

    /// True when the player has got what waited there. Otherwise he is told.
    Task<bool> CollectResources(AssetInfo producer, Storage rule, int amount);

    // One unit more or less. The server decides, and tells the player when it refuses.
    static void DeployStructure(const AssetInfo& producer);
    static void RemoveStructure(const AssetInfo& producer);

protected:
    void OnStart() override;

private:
    Task<bool> Refresh();
    Routine RefreshUntilKnown();
    void Take(const StorageCollect& stored, int asked);
    void CountUnitsAnew();

    // A question and a collect each get a number. What was asked before the latest collect of a producer no longer
    // counts for it, and no answer undoes a later one.
    int lastNumber = 0, lastAnswered = 0;
    ById<int> collectedAt;
    RoutineId refreshing;

    ById<StorageCollect> storageDic;  // by the producer's asset
};

}  // namespace harvale
