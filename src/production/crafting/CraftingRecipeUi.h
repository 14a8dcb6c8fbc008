#pragma once
/// A recipe: what it always takes, and the ingredients of which the player chooses one each.

#include "core/widgets/CardList.h"
#include "production/crafting/CraftingRecipeAssetCard.h"

namespace harvale {

class CraftingRecipeUi : public Component {
    HARVALE_COMPONENT(CraftingRecipeUi)
public:
    /// An ingredient was chosen, the quantity or a balance has changed.
    Event<> onChanged;

    /// `batch` is how many the recipe's amounts are for. Nothing is chosen yet.
    void SetupCraftExtractsData(const CraftConfig& recipe, int batch, bool hasNormalAssets);
    void CraftQtyChanged(int qty);
    void UpdateRecipeQty();

    /// The barn holds all that will be used up.
    bool isCraftPossible() const { return isPossible; }
    /// "" while none is chosen.
    std::string SelectedProAsset() const { return ChosenIn(proCards); }
    std::string SelectedNormalAsset() const { return ChosenIn(normalCards); }
    std::vector<Ref<CraftingRecipeAssetCard>> CardsInUse() const;

protected:
    void OnStart() override;

private:
    void Add(const Ref<CardList>& cards, const std::vector<RecipeItem>& items);
    static std::string ChosenIn(const Ref<CardList>& cards);

    Needed<CardList> fixedCards, proCards, normalCards;
    Needed<GameObject> normalRecipeAssets;
    std::vector<Ref<CraftingRecipeAssetCard>> craftingRecipeAssetCards;  // of all three
    int selectedQty = 0, minCraftQty = 1;
    bool isPossible = false;
};

}  // namespace harvale
