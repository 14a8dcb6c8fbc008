#include "lobby/news/PopupStack.h"

#include "core/PopupPanel.h"
#include "engine/scene/SceneFile.h"
#include "hud/tours/Tours.h"
#include "lobby/news/PopupCard.h"
#include "lobby/news/PopupSwipe.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PopupStack, Component, notices, popupStack, popupStackHolder,
                         popupStackTransparentScreenButton)

void PopupStack::OnStart() {
    popupStackTransparentScreenButton->onClick.Add([] { PopupPanel::instance()->Close(true); });
    for (const PopupActionType notice : notices) AddCard()->InitPopupDialogueCard({.actionType = notice});
}

Ref<PopupCard> PopupStack::AddCard() {
    return SceneFile::Make("lobby/news/PopupCard", popupStackHolder)->GetComponent<PopupCard>();
}

/// Shows the last card in front. The tops of the cards behind it look out above.
bool PopupStack::Show() {
    constexpr float heightBehind = 36, shrinkBehind = 0.05F;
    const std::vector<GameObject*>& cards = popupStackHolder->children();
    shownCards = cards.size();
    popupStack->SetActive(!cards.empty());
    for (size_t i = 0; i < cards.size(); ++i) {
        const size_t depth = cards.size() - 1 - i;
        cards[i]->SetActive(depth < NUMBER_OF_CARD_TO_BE_DISPLAYED);
        cards[i]->rect()->SetAnchoredPosition({0, heightBehind * float(depth)});
        cards[i]->transform.SetLocalScale(Vec3(1 - shrinkBehind * float(depth)));
        const Ref<PopupSwipe> swipe = cards[i]->GetComponent<PopupSwipe>();
        depth == 0 ? swipe->EnableSwipe() : swipe->DisableSwipe();
    }
    if (!cards.empty()) Tours::Open("NotificationOnboarding");
    return !cards.empty();
}

void PopupStack::Hide() {
    popupStack->SetActive(false);
}

/// Arranges the cards anew when one has been removed.
void PopupStack::OnFrame() {
    if (popupStack->IsActive() && popupStackHolder->ChildCount() != shownCards)
        PopupPanel::instance()->DisplayPopupStack();
}

}  // namespace harvale
