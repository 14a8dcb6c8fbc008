#include "crops_animals/crops/TractorQueue.h"

#include "engine/base/ScopedFlag.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TractorQueue, Component, isTractorIsBusy)

void TractorQueue::SetCropList(const std::vector<Ref<Crop>>& crops) {
    harvestCrops.insert(harvestCrops.end(), crops.begin(), crops.end());
    if (!isTractorIsBusy) StartRoutine(Work());
}

/// Harvests the fields one by one. When the server refuses one, a toast says so, and the tractor goes on.
Routine TractorQueue::Work() {
    const ScopedFlag busy(isTractorIsBusy);
    while (!harvestCrops.empty()) {
        const Ref<Crop> field = harvestCrops.front();
        harvestCrops.erase(harvestCrops.begin());
        const bool isWaiting = field && field->GetState() == Crop::State::Queued;
        if (isWaiting) co_await Ended(field->StartRoutine(field->HarvestWithTractor()));
    }
}

}  // namespace harvale
