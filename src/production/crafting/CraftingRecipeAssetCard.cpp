#include "production/crafting/CraftingRecipeAssetCard.h"

#include "engine/text/Numbers.h"
#include "engine/ui/Toggle.h"
#include "production/crafting/CraftingRecipeUi.h"
#include "session/AllAssetsData.h"
#include "session/AssetCard.h"
#include "session/DetailsOf.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CraftingRecipeAssetCard, Component, needTxt)

void CraftingRecipeAssetCard::OnCreate() {
    const Ref<Toggle> choice = GetComponent<Toggle>();
    if (!choice) return;
    choice->onChosen.Add([this] { object().GetComponentInParent<CraftingRecipeUi>()->UpdateRecipeQty(); });
}

void CraftingRecipeAssetCard::InitCard(const RecipeItem& ingredient) {
    item = ingredient;
    if (const Ref<Toggle> choice = GetComponent<Toggle>()) choice->SetWithoutEvent(false);
    GetComponent<AssetCard>()->Show(*DetailsOf(item.asset));
}

bool CraftingRecipeAssetCard::IsInUse() const {
    const Ref<Toggle> choice = GetComponent<Toggle>();
    return !choice || choice->IsOn();
}

bool CraftingRecipeAssetCard::UpdateRecipeQty(int batches) {
    need = int64_t(batches) * item.qty;
    const int64_t available = Truncate(AllAssetsData::instance()->GetAvailableBal(item.asset));
    needTxt->Show(need, available);
    return available >= need;
}

}  // namespace harvale
