#include "onboarding/HVXConversionOnboarding.h"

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

HvxMinePane& Pane() {
    return *MiningPanelUi::instance()->object().GetComponentInChildren<HvxMinePane>(true);
}

/// None while the player has closed the pane.
Ref<GameObject> FindQuantity() {
    return Pane().object().IsActive() ? Ref<GameObject>(Pane().samc_qty->object()) : nullptr;
}

Ref<GameObject> FindMineButton() {
    return Pane().samc_mineBtn->object();
}

/// The player is asked for five, and learns how to choose them.
Ref<GameObject> FindNextButton() {
    const bool isEnough = Pane().samc_qty->Value() >= leastQuantity;
    return isEnough || !FindQuantity() ? FindMineButton() : FindQuantity()->FindBelow("MoreBtn");
}

}  // namespace

HARVALE_DEFINE_COMPONENT(HVXConversionOnboarding, GuidedStep)

std::vector<PointedElements::Finder> HVXConversionOnboarding::PointsOf(const GuidedStep::Screen&) const {
    if (screenIndex == CHOOSE_MILK) return {FindMilk<HvxMineCard>};
    if (screenIndex == CHOOSE_QUANTITY) return {FindQuantity, FindMineButton, FindNextButton};
    return {FindMilk<ActiveMineCard>};
}

void HVXConversionOnboarding::OnScreen(int screen) {
    if (MiningPanelUi::exists()) Pane().AskFor(screen == CHOOSE_QUANTITY ? leastQuantity : 1);
}

}  // namespace harvale
