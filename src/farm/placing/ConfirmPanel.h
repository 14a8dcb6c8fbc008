#pragma once
/// Asks "Discard Changes?" before the player leaves an object that was moved or turned and not saved.

#include <functional>

#include "engine/scene/Singletons.h"
#include "farm/placing/FarmCard.h"

namespace harvale {

class ConfirmPanel : public SingletonDestroy<ConfirmPanel> {
    HARVALE_COMPONENT(ConfirmPanel)
public:
    /// One of the two is called, unless another question takes the place of this one.
    void showConfirm(Ref<GameObject> changed, std::function<void()> discard, std::function<void()> keep);
    /// The player has gone on without an answer.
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
