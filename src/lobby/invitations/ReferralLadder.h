#pragma once
/// The ladder of rewards for invited friends, as the panel shows it:
///
///     for (const LadderStage& stage : ReferralLadder(referrals.currentStage, referrals.ladder)) ...

#include <vector>

#include "engine/json/FieldTypes.h"
#include "server/records/Referral.h"

namespace harvale {

struct LadderStage {
    int stage = 0;  ///< friends that the player needs for this stage
    int xp = 0;
    OrderedMap<int> assets;  ///< amounts by asset id
    float way = 0;           ///< the player's progress from the stage before, 0 to 1

    bool HasReward() const { return xp != 0 || !assets.empty(); }
};

/// The first stage is for 0 friends. Stages that bring assets but no XP are left out.
std::vector<LadderStage> ReferralLadder(int friends, const std::vector<ReferralLadderStage>& ladder);

}  // namespace harvale
