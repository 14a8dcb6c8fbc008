#pragma once
/// Activities whose totals are celebrated: the tenth harvest, the hundredth...

#include "hud/sharing/SharingText.h"

namespace harvale {

enum class Activity { CropHarvests, FruitHarvests, Grindings, HvxMined, AnimalsFed, JobsHired, JobsCompleted, Count };

struct Milestones {
    const char* serverKey;     ///< the server's name for this total
    const char* storedPrefix;  ///< celebrated totals are stored under this prefix and their number
    bool (*contains)(int total);
    const SharingText& text;
};

const Milestones& MilestonesOf(Activity activity);
/// The milestones of most activities: every 10 up to 100, every 20 up to 200, then every 100.
bool IsRoundTotal(int total);

}  // namespace harvale
