#include "session/PlayerActions.h"

#include "core/ports/ShownFarm.h"

namespace harvale {

void ReportAction(const CompletedAction& action) {
    if (*shownFarm != FarmType::ROSE_FARM) onPlayerAction->Raise(action);
}

}  // namespace harvale
