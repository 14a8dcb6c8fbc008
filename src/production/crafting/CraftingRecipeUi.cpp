#include "production/crafting/CraftingRecipeUi.h"

#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CraftingRecipeUi, Component, fixedCards, proCards, normalCards, normalRecipeAssets)

void CraftingRecipeUi::OnStart() {
    Listen(AllAssetsData::instance()->onBalanceSet, [this](const std::string& assetId) {
        if (std::ranges::any_of(craftingRecipeAssetCards, [&](auto& card) { return card->AssetId() == assetId; }))
            UpdateRecipeQty();
    });
}

void CraftingRecipeUi::SetupCraftExtractsData(const CraftConfig& recipe, int batch, bool hasNormalAssets) {
    minCraftQty = batch;
    normalRecipeAssets->SetActive(hasNormalAssets);
    craftingRecipeAssetCards.clear();
    Add(fixedCards, recipe.recipeDefaultAssets);
    Add(proCards, recipe.recipeProAssets);
    Add(normalCards, hasNormalAssets ? recipe.recipeNormalAssets : std::vector<RecipeItem>());
    CraftQtyChanged(0);
}

void CraftingRecipeUi::Add(const Ref<CardList>& cards, const std::vector<RecipeItem>& items) {
    cards->Show<CraftingRecipeAssetCard>(items, [this](CraftingRecipeAssetCard& card, const RecipeItem& item) {
        card.InitCard(item);
        craftingRecipeAssetCards.emplace_back(&card);
    });
}

void CraftingRecipeUi::CraftQtyChanged(int qty) {
    selectedQty = qty;
    UpdateRecipeQty();
}

/// Only whole batches count: with batches of 10, an order of 39 takes as much as one of 30.
void CraftingRecipeUi::UpdateRecipeQty() {
    isPossible = true;
    for (const Ref<CraftingRecipeAssetCard>& card : craftingRecipeAssetCards) {
        const bool isEnough = card->UpdateRecipeQty(selectedQty / minCraftQty);
        if (!isEnough && card->IsInUse()) isPossible = false;
    }
    onChanged.Raise();
}

std::vector<Ref<CraftingRecipeAssetCard>> CraftingRecipeUi::CardsInUse() const {
    std::vector<Ref<CraftingRecipeAssetCard>> used = craftingRecipeAssetCards;
    std::erase_if(used, [](const auto& card) { return !card->IsInUse(); });
    return used;
}

std::string CraftingRecipeUi::ChosenIn(const Ref<CardList>& cards) {
    for (size_t place = 0; place < cards->Count(); ++place) {
        const Ref<CraftingRecipeAssetCard> card = (*cards)[place]->GetComponent<CraftingRecipeAssetCard>();
        if (card->IsInUse()) return card->AssetId();
    }
    return "";
}

}  // namespace harvale
