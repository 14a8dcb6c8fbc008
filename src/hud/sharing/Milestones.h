#pragma once
/// Activities whose totals are celebrated: the tenth harvest, the hundredth...

#include "hud/sharing/SharingText.h"

namespace harvale {

enum class Activity { CropHarvests, FruitHarvests, Grindings, HvxMined, AnimalsFed, JobsHired, JobsCompleted, Count };

struct Milestones {
    const char* serverKey;     ///< by which the server counts
    const char* storedPrefix;  ///< a total that was celebrated is stored under this and the total
    bool (*contains)(int total);
    const SharingText& text;
};

const Milestones& MilestonesOf(Activity activity);
/// The rule of most: tens up to 100, twenties up to 200, then hundreds.
bool IsRoundTotal(int total);

}  // namespace harvale
