#include "lobby/invitations/ReferralLadder.h"

#include <algorithm>

namespace harvale {
namespace {

/// The player's progress from one stage to the next, 0 to 1. Checks `to` first: two stages for the same number of
/// friends would divide 0 by 0.
float WayBetween(int from, int to, int friends) {
    if (friends >= to) return 1;
    return std::max(float(friends - from) / float(to - from), 0.0F);
}

}  // namespace

std::vector<LadderStage> ReferralLadder(int friends, const std::vector<ReferralLadderStage>& ladder) {
    std::vector<LadderStage> stages{{.way = 1}};
    for (const ReferralLadderStage& row : ladder) {
        LadderStage next{.stage = row.stage, .xp = row.referrer_xp};
        next.assets = DecodeFull<OrderedMap<int>>(row.referrer_assets).value_or(OrderedMap<int>());
        if (next.xp == 0 && !next.assets.empty()) continue;
        next.way = WayBetween(stages.back().stage, next.stage, friends);
        stages.push_back(std::move(next));
    }
    return stages;
}

}  // namespace harvale
