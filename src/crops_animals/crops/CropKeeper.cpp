#include "crops_animals/crops/CropKeeper.h"

#include "core/ports/ShownFarm.h"
#include "server/HV_Requests.h"
#include "session/AllAssetsData.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"
#include "session/practice/RoseFarmRequests.h"

namespace harvale {
namespace {

// --- What differs between land and trees -----------------------------------------------------------------------------

template <class Record>
using Records = std::vector<Record>;

template <class Record>
struct Kind;

template <>
struct Kind<LandCrop> {
    static Task<Maybe<Records<LandCrop>>> AskForAll() {
        const auto reply = co_await HV_Requests::instance()->GetLandCropList();
        co_return reply.success&& reply.result ? Maybe<Records<LandCrop>>(reply.result->landCrops)
                                               : Maybe<Records<LandCrop>>();
    }
    static const Records<LandCrop>& Known() { return *AllAssetsData::instance()->landCrops; }
    static void Keep(const LandCrop& crop) { AllAssetsData::instance()->AddLandCrops(crop); }
    static void Forget(const LandCrop& crop) { AllAssetsData::instance()->RemoveLand(crop); }
};

template <>
struct Kind<TreeCrop> {
    static Task<Maybe<Records<TreeCrop>>> AskForAll() {
        const auto reply = co_await HV_Requests::instance()->GetTreeCropList();
        co_return reply.success&& reply.result ? Maybe<Records<TreeCrop>>(reply.result->treeCrops)
                                               : Maybe<Records<TreeCrop>>();
    }
    static const Records<TreeCrop>& Known() { return *AllAssetsData::instance()->treeCrops; }
    static void Keep(const TreeCrop& crop) { AllAssetsData::instance()->AddTreeCrops(crop); }
    static void Forget(const TreeCrop& crop) { AllAssetsData::instance()->RemoveTreeCrops(crop); }
};

// --- Steps -----------------------------------------------------------------------------------------------------------

enum class Step { Sow, Water, Harvest };

template <class Record>
void Remember(Step step, const Record& crop) {
    step == Step::Harvest ? Kind<Record>::Forget(crop) : Kind<Record>::Keep(crop);
}

/// Whether the step was done, by what grows there now.
bool IsDone(Step step, const PlotCrop* crop, const std::string& seedId) {
    switch (step) {
        case Step::Sow:
            return crop && crop->IsDry() && crop->seedAsset == seedId;
        case Step::Water:
            return crop && crop->IsGrowing();
        default:
            return !crop;
    }
}

/// The failed answer, with what the server's list says about the plot.
template <class Record>
PlotAnswer Compare(PlotAnswer answer, Step step, const Plot& plot, const std::string& seedId,
                   const Records<Record>& stored) {
    const Record* now = FindBy(stored, &Record::positionId, plot.positionId);
    const Record* before = FindBy(Kind<Record>::Known(), &Record::positionId, plot.positionId);
    const Maybe<PlotCrop> harvested = before ? PlotCrop::Of(*before) : Maybe<PlotCrop>();
    answer.isKnown = true;
    answer.crop = now ? PlotCrop::Of(*now) : Maybe<PlotCrop>();
    if (IsDone(step, answer.crop ? &*answer.crop : nullptr, seedId)) {
        answer.reply = Response::Success();
        if (!now) answer.crop = harvested;
    }
    if (now)
        Kind<Record>::Keep(*now);
    else if (before)
        Kind<Record>::Forget(Record(*before));
    return answer;
}

template <class Record>
Task<PlotAnswer> Settle(Task<ResponseOf<Record>> request, Step step, Plot plot, std::string seedId) {
    const auto reply = co_await request;
    if (reply.success && reply.result) {
        Remember(step, *reply.result);
        co_return PlotAnswer{reply, PlotCrop::Of(*reply.result), true};
    }
    const PlotAnswer failure{reply.success ? Response::Failure() : Response(reply)};
    if (!reply.isLoggedIn) co_return failure;
    const Maybe<Records<Record>> stored = co_await Kind<Record>::AskForAll();
    if (!stored) co_return failure;
    const PlotAnswer answer = Compare(failure, step, plot, seedId, *stored);
    // Nobody knows whether this request or one before has used up seeds and water.
    if (answer.reply.success) co_await LoadGameData::instance()->ReloadAssetsBalance();
    co_return answer;
}

// --- The practice farm -----------------------------------------------------------------------------------------------

Task<PlotAnswer> Take(Maybe<PlotCrop> crop) {
    if (!crop) co_return PlotAnswer{Response::Failure("")};
    co_return PlotAnswer{Response::Success(), crop, true};
}

template <class Record>
Maybe<PlotCrop> Of(const Maybe<Record>& crop) {
    return crop ? PlotCrop::Of(*crop) : Maybe<PlotCrop>();
}

Task<PlotAnswer> WaterOnDevice(const Plot& plot) {
    const Ref<RoseFarmRequests> device = RoseFarmRequests::instance();
    if (plot.isTree) return Take(PlotCrop::Of(device->PutTreeWater(plot.positionId, plot.assetId)));
    return Take(Of(device->PutLandWater(plot.cropId)));
}

Task<PlotAnswer> HarvestOnDevice(const Plot& plot) {
    const Ref<RoseFarmRequests> device = RoseFarmRequests::instance();
    return Take(plot.isTree ? Of(device->SetTreeHarvest(plot.cropId)) : Of(device->SetLandHarvest(plot.cropId)));
}

}  // namespace

Task<PlotAnswer> CropKeeper::Sow(Plot land, std::string seedId) {
    if (shownFarm == FarmType::ROSE_FARM) {
        return Take(PlotCrop::Of(RoseFarmRequests::instance()->PutLandSeed(seedId, land.positionId, land.assetId)));
    }
    return Settle(HV_Requests::instance()->SeedLandCrop(seedId, land.positionId, land.assetId), Step::Sow, land,
                  seedId);
}

Task<PlotAnswer> CropKeeper::Water(Plot plot) {
    if (shownFarm == FarmType::ROSE_FARM) return WaterOnDevice(plot);
    const Ref<HV_Requests> server = HV_Requests::instance();
    if (plot.isTree) return Settle(server->WaterTreeCrop(plot.positionId, plot.assetId), Step::Water, plot, "");
    return Settle(server->WaterLandCrop(plot.cropId), Step::Water, plot, "");
}

Task<PlotAnswer> CropKeeper::Harvest(Plot plot) {
    if (shownFarm == FarmType::ROSE_FARM) return HarvestOnDevice(plot);
    const Ref<HV_Requests> server = HV_Requests::instance();
    if (plot.isTree) return Settle(server->HarvestTreeCrop(plot.cropId), Step::Harvest, plot, "");
    return Settle(server->HarvestLandCrop(plot.cropId), Step::Harvest, plot, "");
}

}  // namespace harvale
