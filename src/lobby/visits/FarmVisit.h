#pragma once
/// Chooses another player's farm to visit. To go there, load the farm scene afterwards.

#include "session/Shared.h"

namespace harvale {

struct FarmDetails;

struct FarmVisit {
    static void SetFarmVisitDetails(Shared<FarmDetails> details);
};

}  // namespace harvale
