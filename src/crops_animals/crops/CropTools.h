#pragma once
/// The tools that the player drags over his fields and trees: two kinds of seeds, water, sickle and tractor, and what a
/// new player tries for free.

#include <string>

#include "crops_animals/crops/Crop.h"

namespace harvale {

enum class DragObjectSelector {
    select_type,
    CornSeed,
    CarrotSeed,
    CornSeedT,
    WaterSelect,
    WaterTSelect,
    Sickle,
    Tractor
};
HARVALE_ENUM(DragObjectSelector, select_type, CornSeed, CarrotSeed, CornSeedT, WaterSelect, WaterTSelect, Sickle,
             Tractor)

struct CropTool {
    DragObjectSelector kind;
    Crop::State worksOn;            ///< plots in this state
    const char* assetId;            ///< of which the player needs some; null for none
    bool needsWholeOne;             ///< half of it is not enough
    Maybe<CropType> seed;           ///< none for tools that don't sow
    const char* whenMissing = "";   ///< what the player reads then
    const char* produce = nullptr;  ///< the asset whose picture says what it is for

    bool IsSeed() const { return seed.has_value(); }
    bool IsWater() const { return worksOn == Crop::State::Dry; }

    /// Whether the player has enough of it to begin.
    bool IsUsable() const;
    /// So little is left that the player is shown where to get more.
    bool IsMissing() const;
    /// How much of it is left, as the player reads it; "" for what is not used up.
    std::string CountText() const;
    /// Something can be done with it on that field, tree or weed now.
    bool FitsOn(const GameObject& place) const;

private:
    bool FitsOnPlot(const Crop& plot) const;
};

const CropTool& ToolOf(DragObjectSelector kind);

}  // namespace harvale
