#include "core/widgets/CardList.h"

#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CardList, Component, card, content, emptyFrame)

void CardList::Make() {
    const Ref<GameObject> made = SceneFile::Make(card, content);
    const auto tell = [this, place = cards.size()] { onChosen.Raise(place); };
    if (const Ref<Toggle> toggle = made->GetComponent<Toggle>()) toggle->onChosen.Add(tell);
    if (const Ref<Button> button = made->GetComponent<Button>()) button->onClick.Add(tell);
    cards.push_back(made);
}

Ref<GameObject> CardList::CardAt(size_t place) {
    if (place == cards.size()) Make();
    const Ref<GameObject>& used = cards[place];
    used->SetActive(true);
    if (const Ref<Toggle> toggle = used->GetComponent<Toggle>()) toggle->SetGroup(GetComponent<ToggleGroup>());
    return used;
}

/// Hides the cards from index `count` on, and switches their toggles off: reused cards must not look chosen.
void CardList::HideFrom(size_t count) {
    for (size_t place = count; place < cards.size(); ++place) {
        if (const Ref<Toggle> toggle = cards[place]->GetComponent<Toggle>()) toggle->SetWithoutEvent(false);
        cards[place]->SetActive(false);
    }
    shownCount = count;
    if (!emptyFrame) return;
    // Moves the frame out of the cards' layout, to the middle of the list.
    if (emptyFrame->IsBelow(*content)) emptyFrame->SetParent(object(), false);
    emptyFrame->SetActive(count == 0);
}

}  // namespace harvale
