#pragma once
/// Sends the requests to sow, water and harvest, to the server or to the practice farm's `RoseFarmRequests`, and
/// updates the catalogue's lists. After a failure, the server's list of crops tells whether the step was done after
/// all.

#include <string>

#include "crops_animals/crops/PlotCrop.h"
#include "engine/scene/Coroutine.h"
#include "server/Maybe.h"
#include "server/Response.h"

namespace harvale {

struct Plot {
    int positionId = 0;
    std::string assetId;  ///< the land or tree
    bool isTree = false;
    int cropId = 0;  ///< id of the crop that grows there; 0 for none
};

struct PlotAnswer {
    Response reply;  ///< also a success if the server's list shows that the step was done
    /// What grows there now, or was just harvested.
    Maybe<PlotCrop> crop;
    /// `crop` is from the server's list, which is loaded after a failure. If that fails, too, the plot stays as it was.
    bool isListed = false;
};

class CropKeeper {
public:
    static Task<PlotAnswer> Sow(Plot land, std::string seedId);
    static Task<PlotAnswer> Water(Plot plot);
    static Task<PlotAnswer> Harvest(Plot plot);
};

}  // namespace harvale
