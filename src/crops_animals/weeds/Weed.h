#pragma once
/// A weed in one of the farm's beds. The farmer pulls it out, and may find something below it.

#include "farm/scenery/FarmMark.h"

namespace harvale {

class Weed : public Component {
    HARVALE_COMPONENT(Weed)
public:
    int placementID = 0;           ///< the server's number for the weed's spot
    bool isReadyToHarvest = true;  ///< false while the farmer is on his way

    /// Does nothing while the farmer is on his way.
    void StartRemovingWeed();

private:
    Task<> ClearWeedFromFarm();

    Needed<GameObject> removalPointsHolder;  ///< the farmer stands on its first child
    Needed<FarmMark> statusCanvas;
};

}  // namespace harvale
