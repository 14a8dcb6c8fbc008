#pragma once
/// A card for a good: what it is made of, and the HVX that it gives. Used in the station's row of cards, and enlarged
/// for the chosen good.

#include "core/widgets/CardList.h"
#include "engine/ui/Graphic.h"
#include "session/CraftableGoods.h"

namespace harvale {

class CraftableItemAssetCard : public Component {
    HARVALE_COMPONENT(CraftableItemAssetCard)
public:
    void Init(const HVXMiningGood& good);
    /// Shows the amounts for `quantity` goods.
    void UpdateDetailsView(int quantity);
    void UpdateGlowVisibility(bool isFocused) { glowImage->SetActive(isFocused); }

private:
    Needed<Text> itemNameText, itemHVXValueText, totalHVXValueText, timeRequiredText;
    Needed<Image> itemImage;
    Needed<GameObject> totalHVXHolder, glowImage;
    Needed<CardList> requiredItemHolder;
    HVXMiningGood craftableGood;
};

}  // namespace harvale
