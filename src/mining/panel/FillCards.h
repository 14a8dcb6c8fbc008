#pragma once
/// Fills a card for each entry of a list. An entry keeps its card when the list is reloaded, so that a selected card
/// still stands for the same entry:
///
///     FillCards(cards, *loader->GetGcExtracts(), "mining/panel/HvxMineCard", holder);

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/scene/SceneFile.h"
#include "engine/ui/Toggle.h"

namespace harvale {

/// Fills the card of each entry. Makes a new card for an entry that has none.
template <class Card, class Things>
void FillCards(std::vector<Ref<Card>>& cards, const Things& things, std::string_view file,
               const Ref<GameObject>& holder) {
    for (const auto& thing : things) {
        auto card = std::ranges::find_if(cards, [&](const Ref<Card>& other) { return other->Shows(thing); });
        if (card == cards.end()) {
            const Ref<GameObject> made = SceneFile::Make(file, holder);
            if (const Ref<Toggle> choice = made->GetComponent<Toggle>())
                choice->SetGroup(holder->GetComponent<ToggleGroup>());
            card = cards.insert(cards.end(), made->template GetComponent<Card>());
        }
        (*card)->Init(thing);
    }
}

}  // namespace harvale
