#include "onboarding/HVXConversionOnboarding.h"

#include "core/widgets/Amount.h"
#include "mining/panel/MiningManager.h"
#include "mining/panel/MiningPanelUi.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

enum Screen { CHOOSE_MILK, CHOOSE_QUANTITY, SEE_MINING };
constexpr int leastQuantity = 5;

/// Its card is moved to the second place, so that it can be seen. The panel fills its lists by itself, and may do so
/// late.
template <class Card>
Ref<GameObject> FindMilk() {
    for (const Ref<Card>& card : MiningPanelUi::instance()->object().GetComponentsInChildren<Card>()) {
        if (card->assetId != AssetIds::MILK) continue;
        if (card->object().SiblingIndex() > 1) card->object().SetSiblingIndex(1);
        return card->object();
    }
    return {};
}

Ref<Amount> Quantity() {
    return MiningPanelUi::instance()->object().GetComponentInChildren<Amount>();
}

bool IsEnough() {
    const Ref<Amount> quantity = Quantity();
    return quantity && quantity->Value() >= leastQuantity;
}

Ref<GameObject> FindQuantity() {
    const Ref<Amount> quantity = Quantity();
    return quantity ? Ref<GameObject>(quantity->object()) : nullptr;
}

Ref<GameObject> FindMineButton() {
    return MiningPanelUi::instance()->samc_mineBtn->object();
}

/// The player is asked for five, and learns how to choose them.
Ref<GameObject> FindNextButton() {
    const Ref<Amount> quantity = Quantity();
    return !quantity || IsEnough() ? FindMineButton() : quantity->object().FindBelow("MoreBtn");
}

}  // namespace

HARVALE_DEFINE_COMPONENT(HVXConversionOnboarding, GuidedStep)

std::vector<PointedElements::Finder> HVXConversionOnboarding::PointsOf(const GuidedStep::Screen&) const {
    if (screenIndex == CHOOSE_MILK) return {FindMilk<HvxMineCard>};
    if (screenIndex == CHOOSE_QUANTITY) return {FindQuantity, FindMineButton, FindNextButton};
    return {FindMilk<ActiveMineCard>};
}

void HVXConversionOnboarding::OnLateFrame() {
    if (screenIndex == CHOOSE_QUANTITY) MiningPanelUi::instance()->samc_mineBtn->SetInteractable(IsEnough());
    if (screenIndex != CHOOSE_MILK) return;
    const Ref<HvxMineCard> chosen = MiningManager::instance()->selectedHvxMine;
    if (chosen && chosen->assetId == AssetIds::MILK) TakeDeed(DeedText(TutorialDeed::Chosen, AssetIds::MILK));
}

}  // namespace harvale
