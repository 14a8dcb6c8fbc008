#include "hud/tours/WeedRemovalOnboarding.h"

#include "core/PanelRegistry.h"
#include "core/ports/Links.h"
#include "server/records/Farm.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WeedRemovalOnboarding, TabTour)

void WeedRemovalOnboarding::OnClaimed() {
    PanelRegistry::Add(*this, {.isOpen = [this] { return IsInProgress(); }});
}

bool WeedRemovalOnboarding::IsDue() const {
    if (!TabTour::IsDue() || PanelRegistry::IsAnyOpen() || linksPort.hasReceivedLink()) return false;
    const Shared<Farm> farm = LoadGameData::instance()->GetFarm();
    return farm && !farm->name.empty();
}

}  // namespace harvale
