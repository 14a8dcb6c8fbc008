#include "core/Panel.h"

#include "engine/ui/ScrollView.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Panel, Component, (Open, Close), isOpened, holder, frame, closeBtn, hidesDisplay,
                                      refusesActionPopups)

void Panel::OnCreate() {
    PanelRegistry::Add(*this, Registration());
    if (closeBtn) closeBtn->onClick.Add([this] { Close(); });
}

RegisteredPanel Panel::Registration() {
    return {.isOpen = [this] { return isOpened; },
            .open = [this] { Open(); },
            .close = [this] { Close(); },
            .refusesActionPopups = refusesActionPopups,
            .hidesDisplay = hidesDisplay};
}

void Panel::Open() {
    if (isOpened || !OnOpening()) return;
    isOpened = true;
    frame->Show(holder);
    for (const Ref<ScrollView>& list : holder->GetComponentsInChildren<ScrollView>(true)) list->ScrollToTop();
    OnOpened();
}

void Panel::Close() {
    if (!isOpened) return;
    isOpened = false;
    frame->Hide(holder, [self = Ref<Panel>(this)] {
        if (self) self->OnHidden();
    });
    OnClosing();
}

}  // namespace harvale
