#include "hud/HVXUnlock.h"

#include "core/WebView.h"
#include "engine/ui/Button.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(HVXUnlock, Component, (OpenHVXUnlock))

void HVXUnlock::OnStart() {
    GetComponent<Button>()->onClick.Add([this] { OpenHVXUnlock(); });
}

void HVXUnlock::OpenHVXUnlock() {
    WebView::instance()->OpenHVXUnlock();
}

}  // namespace harvale
