#pragma once
/// The tractor harvests ripe fields without the farmer, one after the other, in the order in which the player has
/// passed them.

#include <vector>

#include "crops_animals/crops/Crop.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class TractorQueue : public SingletonMono<TractorQueue> {
    HARVALE_COMPONENT(TractorQueue)
public:
    /// Adds fields to the end of the queue. Fields that are gone when their turn comes are skipped.
    void SetCropList(const std::vector<Ref<Crop>>& crops);

private:
    Routine Work();
    std::vector<Ref<Crop>> harvestCrops;
    bool isTractorIsBusy = false;
};

}  // namespace harvale
