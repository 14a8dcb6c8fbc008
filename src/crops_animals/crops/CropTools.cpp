#include "crops_animals/crops/CropTools.h"

#include <algorithm>

#include "core/ports/Nudges.h"
#include "crops_animals/weeds/Weed.h"
#include "engine/text/Numbers.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

using Tool = DragObjectSelector;
using State = Crop::State;

const CropTool tools[] = {
    {Tool::CornSeed, State::Empty, AssetIds::CORN_SEEDS, false, CropType::cornCrop, "You dont have corn seeds!",
     AssetIds::CORN_CROP},
    {Tool::CarrotSeed, State::Empty, AssetIds::CARROT_SEEDS, false, CropType::carrotCrop, "You dont have carrot seeds!",
     AssetIds::CARROT_CROP},
    {Tool::CornSeedT, State::Empty, AssetIds::CORN_SEEDS_T, false, CropType::cornCropT,
     "You dont have corn seeds trail!", AssetIds::CORN_CROP_T},
    {Tool::WaterSelect, State::Dry, AssetIds::WATER, true, {}, "You dont have water!", AssetIds::WATER},
    {Tool::WaterTSelect, State::Dry, AssetIds::WATER_T, false, {}, "You dont have water trail!", AssetIds::WATER_T},
    {Tool::Sickle, State::Ripe, nullptr, false, {}},
    {Tool::Tractor, State::Ripe, AssetIds::TRACTOR, true, {}},
};

}  // namespace

const CropTool& ToolOf(DragObjectSelector kind) {
    const auto found =
        std::find_if(std::begin(tools), std::end(tools), [&](const CropTool& t) { return t.kind == kind; });
    return found == std::end(tools) ? tools[0] : *found;
}

bool CropTool::IsUsable() const {
    if (!assetId) return true;
    const double left = SpendableAmount(assetId);
    return needsWholeOne ? left >= 1 : left > 0;
}

bool CropTool::IsMissing() const {
    if (IsSeed()) return SpendableAmount(assetId) <= 0;
    return IsWater() && SpendableAmount(assetId) < 1;
}

/// Shows the amount of trial goods only to new players.
std::string CropTool::CountText() const {
    const bool isTrial = kind == Tool::CornSeedT || kind == Tool::WaterTSelect;
    if (isTrial && !nudgesPort.isNewPlayer()) return "";
    if (IsSeed()) return PlainNumberText(SpendableAmount(assetId));
    return IsWater() ? NumberText(Truncate(SpendableAmount(assetId))) : "";
}

bool CropTool::FitsOn(const GameObject& place) const {
    if (const Ref<Weed> weed = place.GetComponent<Weed>()) return kind == Tool::Sickle && weed->isReadyToHarvest;
    const Ref<Crop> plot = place.GetComponent<Crop>();
    return plot && FitsOnPlot(*plot);
}

bool CropTool::FitsOnPlot(const Crop& plot) const {
    if (plot.GetState() != worksOn) return false;
    if (IsSeed()) return CanGrowOn(plot.Info().id, assetId);
    if (IsWater()) return WaterFor(plot.Info().id) == assetId;
    return kind == Tool::Sickle || !plot.isTree;
}

}  // namespace harvale
