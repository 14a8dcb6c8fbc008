#include "farm/placing/GrazingAreaInfoPanel.h"

#include "core/PanelRegistry.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(GrazingAreaInfoPanel, Component,
                                      (EnableGrazingAreaInfoPanel, DisableGrazingAreaInfoPanel), holder, animator,
                                      isOpened)

void GrazingAreaInfoPanel::OnCreate() {
    SingletonMono::OnCreate();
    PanelRegistry::Add(*this, {.isOpen = [this] { return isOpened; },
                               .open = [this] { EnableGrazingAreaInfoPanel(); },
                               .close = [this] { DisableGrazingAreaInfoPanel(); }});
}

void GrazingAreaInfoPanel::EnableGrazingAreaInfoPanel() {
    isOpened = true;
    animator->Show(holder);
}

void GrazingAreaInfoPanel::DisableGrazingAreaInfoPanel() {
    isOpened = false;
    animator->Hide(holder);
}

}  // namespace harvale
