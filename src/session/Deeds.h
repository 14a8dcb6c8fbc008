#pragma once
/// What the player has done on the own farm, told once the server has accepted it. The feature that has asked the
/// server tells of it, and whoever counts deeds (sharing, tasks, nudges) listens:
///
///     TellDeed({Deed::Harvested, "coc", 12, field->info});                      // 12 corn from that field
///     Listen(*onDeed, [this](const DoneDeed& deed) { if (deed.what == Deed::Harvested) CountHarvest(deed); });

#include <string>

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "session/AssetInfo.h"

namespace harvale {

/// Behind each stands what `assetId` and `count` say of it.
enum class Deed {
    Sown,              ///< the seed, and how many
    Watered,           ///< the water, and how much
    Harvested,         ///< the crop or fruit, and how many
    Fed,               ///< "", and how many kinds of animals have eaten
    WeedCleared,       ///< what lay below it, and how many; "" and 0 when there was nothing
    Collected,         ///< what came out of the object, and how much
    GrindingStarted,   ///< the crop, and how many
    ExtractConverted,  ///< the extract, and how many
    GoodsMined,        ///< "hvx", and how much HVX the order of goods gives
    JobPosted,         ///< the asset to be mined, and how many jobs
};

struct DoneDeed {
    Deed what = Deed::Sown;
    std::string assetId;
    double count = 0;
    /// The farm object at which it was done; `where.id` is its asset, such as a field's "ocl" or an apple tree's "at".
    /// Empty for what is done in a panel of its own.
    AssetInfo where;
};

inline ProcessValue<Event<const DoneDeed&>> onDeed;

/// Raises `onDeed`. What is done on the practice farm doesn't count, so callers need not ask where they are.
void TellDeed(const DoneDeed& deed);

}  // namespace harvale
