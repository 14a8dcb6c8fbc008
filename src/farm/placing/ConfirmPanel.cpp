#include "farm/placing/ConfirmPanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(ConfirmPanel, Component, (onConfirm, onCancel), card)

void ConfirmPanel::showConfirm(Ref<GameObject> changed, std::function<void()> discard, std::function<void()> keep) {
    discardChanges = std::move(discard);
    keepChanges = std::move(keep);
    card->ShowAt(changed);
}

void ConfirmPanel::Withdraw() {
    discardChanges = keepChanges = nullptr;
    card->Hide();
}

void ConfirmPanel::Answer(std::function<void()>& chosen) {
    const std::function<void()> answer = std::exchange(chosen, nullptr);
    if (!answer) return;  // second tap: the question is answered already
    Withdraw();
    answer();
}

}  // namespace harvale
