#include "lobby/visits/FarmVisit.h"

#include "core/ports/ShownFarm.h"
#include "server/records/Farm.h"
#include "session/FarmInit.h"

namespace harvale {

void FarmVisit::SetFarmVisitDetails(Shared<FarmDetails> details) {
    shownFarm = FarmType::COPLAYER_FARM;
    FarmInit::coPlayerFarmDetails = std::move(details);
}

}  // namespace harvale
