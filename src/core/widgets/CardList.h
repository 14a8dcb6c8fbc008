#pragma once
/// Cards or rows made from one template, as many as there are things to show. They are used again at the next call; the
/// rest is hidden, and an empty list shows its frame instead:
///
///     cards->Show<AssetCard>(assets, [](AssetCard& card, const AssetDetails& asset) { card.Show(asset); });
///
/// A card may be a button or a toggle as a whole: then the list tells which one was tapped, by its place.
///
/// It stands on a `ScrollList` or `ScrollGrid`. Its toggles exclude each other when it stands beside a `ToggleGroup`.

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

    /// Those that show, in their order.
    size_t Count() const { return shownCount; }
    Ref<GameObject> operator[](size_t place) const { return cards.at(place); }

private:
    Ref<GameObject> CardAt(size_t place);
    void Make();
    void HideFrom(size_t count);

    std::string card = "controls/Card";  // a scene file
    Needed<GameObject> content;          // the cards go below it
    Ref<GameObject> emptyFrame;
    std::vector<Ref<GameObject>> cards;
    size_t shownCount = 0;
};

}  // namespace harvale
