#include "hud/sharing/Milestones.h"

namespace harvale {
namespace {

bool IsFullHundred(int total) {
    return total > 0 && total % 100 == 0;
}

bool IsRoundHvx(int total) {
    if (total <= 0) return false;
    if (total <= 100) return total % 50 == 0;
    return total % (total <= 500 ? 100 : 300) == 0;
}

}  // namespace

bool IsRoundTotal(int total) {
    if (total <= 0) return false;
    if (total <= 100) return total % 10 == 0;
    return total % (total <= 200 ? 20 : 100) == 0;
}

const Milestones& MilestonesOf(Activity activity) {
    using Texts = SocialSharingConst;
    static const Milestones all[] = {
        {"land", "CropHarvestCount_", IsRoundTotal, Texts::CROP_HARVEST_EVENT},
        {"tree", "FruitHarvestCount_", IsRoundTotal, Texts::FRUIT_HARVEST_EVENT},
        {"grinding", "GrindingCount_", IsFullHundred, Texts::GRINDINGS_EVENT},
        {"hvx", "HvxMiningCount_", IsRoundHvx, Texts::HVX_MINING_EVENT},
        {"feed", "FeedCount_", IsRoundTotal, Texts::ANIMALS_FED_EVENT},
        {"total_hire", "JobsHiredForCount_", IsRoundTotal, Texts::JOBS_HIRED_EVENT},
        {"total_jobs", "JobsCompletedCount_", IsRoundTotal, Texts::JOBS_COMPLETED_EVENT},
    };
    static_assert(std::size(all) == size_t(Activity::Count));
    return all[int(activity)];
}

}  // namespace harvale
