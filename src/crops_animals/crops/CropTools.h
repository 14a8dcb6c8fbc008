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
    const char* assetId;            ///< asset that the tool needs; null for none
    bool needsWholeOne;             ///< at least 1 of the asset is needed, not just a part
    Maybe<CropType> seed;           ///< none for tools that don't sow
    const char* whenMissing = "";   ///< what the player reads when the asset is missing
    const char* produce = nullptr;  ///< asset whose picture shows what the tool is for

    bool IsSeed() const { return seed.has_value(); }
    bool IsWater() const { return worksOn == Crop::State::Dry; }

    /// True if the player can pick the tool up: some of its asset is left, or at least 1 if `needsWholeOne`.
    bool IsUsable() const;
    /// True when so little of the asset is left that the player is shown where to get more.
    bool IsMissing() const;
    /// Text for the amount that is left; "" for tools that aren't used up, and for trial goods unless the player is
    /// new.
    std::string CountText() const;
    /// True when the tool can work on that field, tree or weed now.
    bool FitsOn(const GameObject& place) const;

private:
    bool FitsOnPlot(const Crop& plot) const;
};

const CropTool& ToolOf(DragObjectSelector kind);

}  // namespace harvale
