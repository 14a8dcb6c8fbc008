#pragma once
/// A well, lake, solar panel or wind turbine. It stands in the scene from the start, once for all units that the player
/// has placed of it, and fills while time passes:
///
///     if (well->GetCollectedAmount() >= 1) well->RequestCollectResources();    // the farmer goes there
///
/// The server says how much waits; from then on this component counts by itself, but power only if the server's
/// settings allow it. On visited farms it is switched off.

#include "production/producers/ProducerAnim.h"
#include "server/Maybe.h"
#include "server/records/Storages.h"
#include "session/AssetInfo.h"

namespace harvale {

class StorageStructure : public Component {
    HARVALE_COMPONENT(StorageStructure)
public:
    /// Takes over the producer's rule and amount from the server. In the tutorial the amount is made up.
    void UpdateStorage(const StorageCollect& stored);
    /// Call this after a unit was added or removed.
    void UpdateDeployedCount();

    int GetCollectedAmount() const;  ///< whole units that wait
    int GetCapacity() const { return record ? record->storage.capacity * deployedCount : 0; }
    int GetDeployedCount() const { return deployedCount; }
    float Progress() const;  ///< 0 is empty, 1 full
    /// Never true for a producer that doesn't fill by itself.
    bool IsFull() const { return secondsToFill > 0 && Progress() >= 1; }

    /// Sends the farmer to collect. He takes all that waits when he is there.
    void RequestCollectResources();
    bool IsCollectingResources() const { return isCollectingResources; }

    const AssetInfo& Info() const { return GetComponent<PlacedAsset>()->info; }
    /// The producer's rule and amount. None when the server has no rule for it.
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
    double secondsToFill = 0;  // time from empty to full; 0 while it does not fill
    double emptySince = 0;     // when it was empty, in real seconds
    bool isShownFull = false;
    bool isCollectingResources = false;
};

}  // namespace harvale
