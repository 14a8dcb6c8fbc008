#pragma once
/// The way to another player's farm: set it, then load the farm scene.

#include "server/records/Names.h"
#include "session/Shared.h"

namespace harvale {

struct FarmVisit {
    static void SetFarmVisitDetails(Shared<FarmDetails> details);
};

}  // namespace harvale
