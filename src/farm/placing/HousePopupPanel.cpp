#include "farm/placing/HousePopupPanel.h"

#include "core/PanelRegistry.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(HousePopupPanel, Component, (EnableHousePopupPanel, DisableHousePopupPanel),
                                      holder, animator, isOpened)

void HousePopupPanel::OnCreate() {
    SingletonMono::OnCreate();
    PanelRegistry::Add(*this, {.isOpen = [this] { return isOpened; },
                               .open = [this] { EnableHousePopupPanel(); },
                               .close = [this] { DisableHousePopupPanel(); }});
}

void HousePopupPanel::EnableHousePopupPanel() {
    isOpened = true;
    animator->Show(holder);
}

void HousePopupPanel::DisableHousePopupPanel() {
    isOpened = false;
    animator->Hide(holder);
}

}  // namespace harvale
