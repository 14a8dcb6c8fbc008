#pragma once
/// An ingredient of a recipe: how much is needed, and how much the player has. Some are alternatives: he chooses one.

#include "core/widgets/NeedText.h"
#include "server/records/Mills.h"

namespace harvale {

class CraftingRecipeAssetCard : public Component {
    HARVALE_COMPONENT(CraftingRecipeAssetCard)
public:
    void InitCard(const RecipeItem& ingredient);
    /// Shows the amount for that many batches. False when the barn holds too little.
    bool UpdateRecipeQty(int batches);

    const std::string& AssetId() const { return item.asset; }
    int64_t Need() const { return need; }
    /// False for an ingredient that the player could choose, but hasn't.
    bool IsInUse() const;

protected:
    void OnCreate() override;

private:
    Needed<NeedText> needTxt;
    RecipeItem item;
    int64_t need = 0;  // wide enough for any quantity that can be typed
};

}  // namespace harvale
