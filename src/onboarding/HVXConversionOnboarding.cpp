#include "onboarding/HVXConversionOnboarding.h"

#include "mining/panel/MiningPanelUi.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

enum Screen { CHOOSE_MILK, CHOOSE_QUANTITY, SEE_MINING };
constexpr int leastQuantity = 5;

/// Finds the card for milk, and moves it into view: to the second place, if it is further back. Null until the panel
/// has filled its list.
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

/// Null while the pane is closed.
Ref<GameObject> FindQuantity() {
    return Pane().object().IsActive() ? Ref<GameObject>(Pane().samc_qty->object()) : nullptr;
}

Ref<GameObject> FindMineButton() {
    return Pane().samc_mineBtn->object();
}

/// Points at the button for a larger quantity until the player has chosen 5, then at the button to start.
Ref<GameObject> FindNextButton() {
    const bool isEnough = Pane().samc_qty->Value() >= leastQuantity;
    return isEnough || !FindQuantity() ? FindMineButton() : FindQuantity()->FindDescendant("MoreBtn");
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
