#pragma once
/// The ladder of rewards for invited friends, as the panel shows it:
///
///     for (const LadderStage& stage : ReferralLadder(referrals.currentStage, referrals.ladder)) ...

#include <vector>

#include "engine/json/FieldTypes.h"
#include "server/records/Referral.h"

namespace harvale {

struct LadderStage {
    int stage = 0;  ///< friends that it takes
    int xp = 0;
    OrderedMap<int> assets;  ///< amounts by asset id
    float way = 0;           ///< how much of the way from the stage below the player has come, 0 to 1

    bool HasReward() const { return xp != 0 || !assets.empty(); }
};

/// Begins with the stage of a player without friends. Stages that bring assets but no experience are left out.
std::vector<LadderStage> ReferralLadder(int friends, const std::vector<ReferralLadderStage>& ladder);

}  // namespace harvale
