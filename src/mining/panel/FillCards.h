#pragma once
/// Cards that stay with their things, so that a reply or a choice finds them again after any reload:
///
///     FillCards(cards, *loader->GetGcExtracts(), "mining/panel/HvxMineCard", holder);

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/scene/SceneFile.h"
#include "engine/ui/Toggle.h"

namespace harvale {

/// Fills the card of each thing, and makes those that are missing.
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
