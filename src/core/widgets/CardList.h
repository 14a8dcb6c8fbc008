#pragma once
/// Shows a card or row for each thing in a list, all made from one template. The next call reuses the cards and hides
/// those that are left over. For an empty list it shows `emptyFrame`:
///
///     cards->Show<AssetCard>(assets, [](AssetCard& card, const AssetDetails& asset) { card.Show(asset); });
///
/// If the cards are buttons or toggles, `onChosen` gives the index of the one that was tapped.
///
/// On a `ScrollList` or `ScrollGrid` it finds the place for its cards by itself; elsewhere, `content` names it. With a
/// `ToggleGroup` on the same object, only one card can be on.

#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

class CardList : public Component {
    HARVALE_COMPONENT(CardList)
public:
    Event<size_t> onChosen;

    template <class Card, class Things, class Fill>
    void Show(const Things& things, Fill fill) {
        size_t count = 0;
        for (const auto& thing : things) {
            const Ref<Card> shown = CardAt(count++)->template GetComponent<Card>();
            fill(*shown, thing);
        }
        HideFrom(count);
    }

    /// Number of visible cards. `[]` returns them in their order.
    size_t Count() const { return shownCount; }
    Ref<GameObject> operator[](size_t place) const { return cards.at(place); }

private:
    Ref<GameObject> CardAt(size_t place);
    void Make();
    void HideFrom(size_t count);

    std::string card = "controls/Card";  // a scene file
    Needed<GameObject> content;          // parent of the cards
    Ref<GameObject> emptyFrame;
    std::vector<Ref<GameObject>> cards;
    size_t shownCount = 0;
};

}  // namespace harvale
