#pragma once
/// A well, lake, solar panel or wind turbine. It stands in the scene from the start, once for all units that the player
/// has placed of it, and fills while time passes:
///
///     if (well->GetCollectedAmount() >= 1) well->RequestCollectResources();    // the farmer goes there
///
/// The server says how much waits; from there on it counts by itself. Visited farms only show theirs: there it does
/// nothing.

#include "production/producers/ProducerAnim.h"
#include "server/Maybe.h"
#include "server/records/Storages.h"
#include "session/AssetInfo.h"

namespace harvale {

class StorageStructure : public Component {
    HARVALE_COMPONENT(StorageStructure)
public:
    /// What the server says of it. The amount may also come from the tutorial.
    void UpdateStorage(const StorageCollect& stored);
    /// A unit has come or gone.
    void UpdateDeployedCount();

    int GetCollectedAmount() const;  ///< whole units that wait
    int GetCapacity() const { return record ? record->storage.capacity * deployedCount : 0; }
    int GetDeployedCount() const { return deployedCount; }
    float Progress() const;  ///< 0 is empty, 1 full
    /// It has filled up. What does not fill by itself never does.
    bool IsFull() const { return secondsToFill > 0 && Progress() >= 1; }

    /// Sends the farmer. He takes what waits by then.
    void RequestCollectResources();
    bool IsCollectingResources() const { return isCollectingResources; }

    const AssetInfo& Info() const { return GetComponent<PlacedAsset>()->info; }
    /// None when the server has no rule for it.
    const Maybe<StorageCollect>& GetStorageCollect() const { return record; }

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void FillFrom(float amount);
    float Waiting() const;
    void ShowWork();
    const char* GetAvatarCollectAnim() const;
    void CollectAnimSyncAction();
    Task<> Collect(Decimal taken);

    Needed<GameObject> collectingPtsHolder;  ///< the farmer stands on its first child and looks at the second
    Ref<ProducerAnim> anim;

    Maybe<StorageCollect> record;
    int deployedCount = 0;
    double secondsToFill = 0;  // from empty; 0 while it does not fill
    double emptySince = 0;     // in real seconds
    bool isShownFull = false;
    bool isCollectingResources = false;
};

}  // namespace harvale
