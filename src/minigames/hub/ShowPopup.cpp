#include "minigames/hub/ShowPopup.h"

#include "core/PanelAnimator.h"

namespace harvale {

void ShowPopup(const Ref<GameObject>& popup, bool isShown) {
    const Ref<PanelAnimator> frame = popup->GetComponentInChildren<PanelAnimator>(true);
    if (!frame) return popup->SetActive(isShown);
    isShown ? frame->Show(popup) : frame->Hide(popup);
}

}  // namespace harvale
