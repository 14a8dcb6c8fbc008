#pragma once
/// Has plots sown, watered and harvested by whoever keeps the shown farm, and keeps the catalogue's lists in step. When
/// an answer is lost, the server's list of crops has the last word: it may have done what it was asked all the same.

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
    int cropId = 0;  ///< of what grows there; 0 for nothing
};

struct PlotAnswer {
    Response reply;  ///< a success when the step was done, however that became known
    /// What grows there now, or was just harvested.
    Maybe<PlotCrop> crop;
    /// By the server's list, as the answer was lost or a refusal. After a failure without it, it is what it was.
    bool isListed = false;
};

class CropKeeper {
public:
    static Task<PlotAnswer> Sow(Plot land, std::string seedId);
    static Task<PlotAnswer> Water(Plot plot);
    static Task<PlotAnswer> Harvest(Plot plot);
};

}  // namespace harvale
