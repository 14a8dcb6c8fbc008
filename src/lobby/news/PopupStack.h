#pragma once
/// Notices as a stack of cards, of which the front one can be flicked aside. `PopupPanel::DisplayPopupStack` shows it.

#include <vector>

#include "core/PopupMessage.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"

namespace harvale {

class PopupCard;

class PopupStack : public SingletonMono<PopupStack> {
    HARVALE_COMPONENT(PopupStack)
public:
    static constexpr size_t NUMBER_OF_CARD_TO_BE_DISPLAYED = 3;

    /// Adds an empty card in front of the others.
    Ref<PopupCard> AddCard();
    /// Shows the stack. Returns false if there are no cards.
    bool Show();
    void Hide();

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    std::vector<PopupActionType> notices;  ///< there is a card for each of these from the start
    Needed<GameObject> popupStack, popupStackHolder;
    Needed<Button> popupStackTransparentScreenButton;
    size_t shownCards = 0;
};

}  // namespace harvale
