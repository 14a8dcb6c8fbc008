#include "session/Deeds.h"

#include "core/ports/ShownFarm.h"

namespace harvale {

void TellDeed(const DoneDeed& deed) {
    if (*shownFarm != FarmType::ROSE_FARM) onDeed->Raise(deed);
}

}  // namespace harvale
