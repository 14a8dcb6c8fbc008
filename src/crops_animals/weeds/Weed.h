#pragma once
/// A weed in one of the farm's beds. The farmer pulls it out, and may find something below it.

#include "farm/scenery/FarmMark.h"

namespace harvale {

class Weed : public Component {
    HARVALE_COMPONENT(Weed)
public:
    int placementID = 0;           ///< its spot, by the server's number
    bool isReadyToHarvest = true;  ///< false while the farmer is on his way

    /// Nothing while it is under way.
    void StartRemovingWeed();

private:
    Task<> ClearWeedFromFarm();

    Needed<GameObject> removalPointsHolder;  ///< the farmer stands on its first child
    Needed<FarmMark> statusCanvas;
};

}  // namespace harvale
