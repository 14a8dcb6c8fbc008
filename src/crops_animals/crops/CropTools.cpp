#include "crops_animals/crops/CropTools.h"

#include <algorithm>

#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

using Kind = DragObjectSelector;
using State = Crop::State;

const CropTool tools[] = {
    {Kind::CornSeed, State::Empty, AssetIds::CORN_SEEDS, false, CropType::cornCrop},
    {Kind::CarrotSeed, State::Empty, AssetIds::CARROT_SEEDS, false, CropType::carrotCrop},
    {Kind::CornSeedT, State::Empty, AssetIds::CORN_SEEDS_T, false, CropType::cornCropT},
    {Kind::WaterSelect, State::Dry, AssetIds::WATER, true, {}},
    {Kind::WaterTSelect, State::Dry, AssetIds::WATER_T, false, {}},
    {Kind::Sickle, State::Ripe, nullptr, false, {}},
    {Kind::Tractor, State::Ripe, AssetIds::TRACTOR, true, {}},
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

std::string CropTool::CountText() const {
    if (IsSeed()) return PlainNumberText(SpendableAmount(assetId));
    return IsWater() ? NumberText(WholePart(SpendableAmount(assetId))) : "";
}

bool CropTool::FitsOn(const Crop& plot) const {
    if (plot.GetState() != worksOn) return false;
    if (IsSeed()) return CanGrowOn(plot.Info().id, assetId);
    if (IsWater()) return WaterFor(plot.Info().id) == assetId;
    return kind == Kind::Sickle || !plot.isTree;
}

}  // namespace harvale
