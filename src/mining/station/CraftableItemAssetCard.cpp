#include "mining/station/CraftableItemAssetCard.h"

#include <fmt/format.h>

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "engine/text/Numbers.h"
#include "mining/RequiredGoodsAssetItem.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CraftableItemAssetCard, Component, itemNameText, itemHVXValueText, totalHVXValueText,
                         timeRequiredText, itemImage, totalHVXHolder, glowImage, requiredItemHolder)

void CraftableItemAssetCard::Init(const HVXMiningGood& good) {
    craftableGood = good;
    itemNameText->SetText(good.assetName);
    timeRequiredText->SetText(fmt::format("Time Required : {}", HV_Timer::GetFormatedTimeFromHours(good.timeRequired)));
    ImageLoadHelper::LoadImage(good.iconUrl, itemImage, 0, true);
    UpdateDetailsView(1);
}

void CraftableItemAssetCard::UpdateDetailsView(int quantity) {
    if (quantity < 1) return;
    const double base = craftableGood.hvxBase * quantity, total = craftableGood.hvxAmount * quantity;
    const bool hasBonus = total > base;
    itemHVXValueText->SetText(PlainNumberText(base) + " HVX" + (hasBonus ? " + Bonus =" : ""));
    totalHVXValueText->SetText(NumberText(RoundHalfEven(total, 2)) + " HVX");
    totalHVXHolder->SetActive(hasBonus);
    const auto show = [quantity](RequiredGoodsAssetItem& tile, const auto& part) {
        tile.Show(part.first, part.second * quantity, 2);
    };
    requiredItemHolder->Show<RequiredGoodsAssetItem>(craftableGood.requirements, show);
}

}  // namespace harvale
