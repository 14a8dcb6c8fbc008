#pragma once
/// The player's farm with its wells, lake, solar panel and wind turbine.

#include <gmock/gmock.h>

#include "farm/avatar/AvatarTask.h"
#include "farm/placing/PlacingTest.h"
#include "production/producers/ExtractPanelOnAsset.h"
#include "production/producers/StorageStructManager.h"
#include "session/AllAssetsData.h"

namespace harvale {

class ProducersTest : public PlacingTest {
protected:
    static Ref<StorageStructure> Find(const std::string& assetId) {
        return StorageStructManager::FindStructure(assetId);
    }
    /// Sets how much waits in a producer, as if the server had said so. The producer makes 10 units every 6 minutes.
    static void Hold(const Ref<StorageStructure>& structure, float amount, int capacity = 25) {
        StorageCollect stored = *structure->GetStorageCollect();
        stored.collectedAmount = amount;
        stored.storage.produceQty = 10;
        stored.storage.produceTime = 6;
        stored.storage.capacity = capacity;
        structure->UpdateStorage(stored);
    }
    static Ref<ProducerAnim> AnimOf(const Ref<StorageStructure>& structure) {
        return structure->GetComponent<ProducerAnim>();
    }
    void UntilCollected(const Ref<StorageStructure>& structure) {
        for (int i = 0; i < 200 && structure->IsCollectingResources(); ++i) host.Advance(100ms);
        EXPECT_FALSE(structure->IsCollectingResources());
    }
};

}  // namespace harvale
