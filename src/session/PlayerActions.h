#pragma once
/// Reports what the player has done on his own farm, once the server has accepted it. The feature that sent the request
/// calls `ReportAction`; others, such as sharing, tasks and nudges, listen:
///
///     ReportAction({PlayerAction::Harvested, "coc", 12, field->info});  // 12 corn from that field
///     Listen(*onPlayerAction, [this](const CompletedAction& action) { Count(action); });

#include <string>

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "session/AssetInfo.h"

namespace harvale {

/// What the player has done. The comments say what `CompletedAction::assetId` and `CompletedAction::count` hold.
enum class PlayerAction {
    Sown,              ///< the seed, and how many
    Watered,           ///< the water, and how much
    Harvested,         ///< the crop or fruit, and how many
    Fed,               ///< "", and how many kinds of animals have eaten
    WeedCleared,       ///< what lay below the weed, and how many; "" and 0 when there was nothing
    Collected,         ///< what came out of the object, and how much
    GrindingStarted,   ///< the crop, and how many
    ExtractConverted,  ///< the extract, and how many
    GoodsMined,        ///< "hvx", and how much HVX the order of goods gives
    JobPosted,         ///< the asset to be mined, and how many jobs
};

struct CompletedAction {
    PlayerAction what = PlayerAction::Sown;
    std::string assetId;
    double count = 0;
    /// The farm object at which the action was done; `where.id` is its asset, such as a field's "ocl" or an apple
    /// tree's "at". Empty for actions that are done in a panel alone.
    AssetInfo where;
};

inline ProcessValue<Event<const CompletedAction&>> onPlayerAction;

/// Raises `onPlayerAction`, but not on the practice farm, whose actions don't count: callers needn't check that.
void ReportAction(const CompletedAction& action);

}  // namespace harvale
