#include "mining/station/MiningStationStand.h"

#include "core/ports/ShownFarm.h"
#include "mining/station/GcConvertionUi.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MiningStationStand, Stand)

bool MiningStationStand::IsTappable() const {
    return shownFarm == FarmType::PLAYER_FARM;
}

void MiningStationStand::Open() {
    GcConvertionUi::instance()->OpenExtractGcConversion();
}

}  // namespace harvale
