#pragma once
/// Asks "Discard Changes?" before the player leaves an object that was moved or turned and not saved.

#include <functional>

#include "engine/scene/Singletons.h"
#include "farm/placing/FarmCard.h"

namespace harvale {

class ConfirmPanel : public SingletonDestroy<ConfirmPanel> {
    HARVALE_COMPONENT(ConfirmPanel)
public:
    /// Shows the question, then calls `discard` or `keep`. Calls neither when the question is withdrawn or another one
    /// replaces it.
    void showConfirm(Ref<GameObject> changed, std::function<void()> discard, std::function<void()> keep);
    /// Hides the question without an answer.
    void Withdraw();

    // Its buttons
    void onConfirm() { Answer(discardChanges); }
    void onCancel() { Answer(keepChanges); }

private:
    void Answer(std::function<void()>& chosen);

    Ref<FarmCard> card;
    std::function<void()> discardChanges, keepChanges;
};

}  // namespace harvale
