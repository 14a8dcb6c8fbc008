#pragma once
/// What the player looks for among his superheroes and their eggs.

#include <string>

#include "core/widgets/CardList.h"

namespace harvale {

struct ShFilter {
    std::string generation;  ///< AssetIds::GEN_0...; "" for all
    std::string keyword;

    bool IsOn() const { return !generation.empty() || !keyword.empty(); }
    bool Allows(const std::string& ofGeneration, const std::string& name, const std::string& assetId) const;
};

/// Hides the cards that don't match. Returns how many are left.
template <class Card>
int Narrow(const CardList& cards, const ShFilter& filter) {
    int left = 0;
    for (size_t place = 0; place < cards.Count(); ++place) {
        const bool isWanted = cards[place]->GetComponent<Card>()->Matches(filter);
        cards[place]->SetActive(isWanted);
        left += isWanted;
    }
    return left;
}

}  // namespace harvale
