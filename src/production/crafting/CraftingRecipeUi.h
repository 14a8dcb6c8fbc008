#pragma once
/// A recipe: ingredients that it always takes, and groups from each of which the player chooses one.

#include "core/widgets/CardList.h"
#include "production/crafting/CraftingRecipeAssetCard.h"

namespace harvale {

class CraftingRecipeUi : public Component {
    HARVALE_COMPONENT(CraftingRecipeUi)
public:
    /// Raised when an ingredient was chosen, or the quantity or a balance has changed.
    Event<> onChanged;

    /// Shows a recipe whose amounts are for `batch` pieces. No ingredient is chosen yet.
    void SetupCraftExtractsData(const CraftConfig& recipe, int batch, bool hasNormalAssets);
    void CraftQtyChanged(int qty);
    void UpdateRecipeQty();

    /// True when the barn holds all that will be used up.
    bool isCraftPossible() const { return isPossible; }
    /// Asset id of the chosen ingredient; "" while none is chosen.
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
    std::vector<Ref<CraftingRecipeAssetCard>> craftingRecipeAssetCards;  // the cards of all three lists
    int selectedQty = 0, minCraftQty = 1;
    bool isPossible = false;
};

}  // namespace harvale
