#pragma once
/// What a field or tree takes and gives, by the server's rules of farming:
///
///     const Maybe<CropRule> rule = FindCropRule("fcl", "cos");    // corn on a large field
///     if (rule && !CanSpend(WaterFor("fcl"), rule->water)) ...

#include <string>

#include "engine/json/Fields.h"
#include "server/Maybe.h"

namespace harvale {

enum class CropType {
    cornCrop,
    carrotCrop,
    cornCropT,  ///< trial corn, free for new players
};
HARVALE_ENUM(CropType, cornCrop, carrotCrop, cornCropT)

/// Asset id of the seeds for a crop.
std::string GetCropId(CropType type);
/// Returns `otherwise` for an asset that is no seed.
CropType CropTypeOf(const std::string& seedId, CropType otherwise);

struct CropRule {
    int seeds = 0, water = 0;  ///< for the whole plot
    int growSeconds = 0;
    std::string produce;  ///< the crop or fruit
    int amount = 0;       ///< of `produce`, from one field of the usual size or one tree
};

/// `seedId` is "" for trees. None when the server has no rule for it.
Maybe<CropRule> FindCropRule(const std::string& plotId, const std::string& seedId);
/// Asset id of the water for a plot: trial land takes trial water.
std::string WaterFor(const std::string& plotId);

/// The harvest that the card over a plot promises.
struct ExpectedHarvest {
    std::string name;     ///< "Corn Crops"
    std::string produce;  ///< the crop or fruit
    int count = 0;        ///< of `produce`, from the whole plot; 0 when unknown
};
ExpectedHarvest HarvestOf(const std::string& plotId, const std::string& seedId);

/// Trial seeds grow on trial land, and nothing else does.
bool CanGrowOn(const std::string& landId, const std::string& seedId);

}  // namespace harvale
