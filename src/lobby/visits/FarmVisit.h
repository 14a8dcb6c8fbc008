#pragma once
/// Chooses another player's farm to visit. To go there, load the farm scene afterwards.

#include "server/records/Names.h"
#include "session/Shared.h"

namespace harvale {

struct FarmVisit {
    static void SetFarmVisitDetails(Shared<FarmDetails> details);
};

}  // namespace harvale
