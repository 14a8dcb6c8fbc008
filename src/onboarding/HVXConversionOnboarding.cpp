#include "onboarding/HVXConversionOnboarding.h"

#include "core/widgets/Amount.h"
#include "engine/host/Address.h"
#include "mining/panel/MiningManager.h"
#include "mining/panel/MiningPanelUi.h"
#include "onboarding/OnboardingManager.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

enum Screen { CHOOSE_MILK, CHOOSE_QUANTITY, SEE_MINING };
constexpr int leastQuantity = 5;

}  // namespace

HARVALE_DEFINE_COMPONENT(HVXConversionOnboarding, GuidedStep)

/// The panel fills its lists by itself, and may do so late.
void HVXConversionOnboarding::OnLateFrame() {
    if (screenIndex == CHOOSE_MILK) {
        PointAtMilk<HvxMineCard>();
        const Ref<HvxMineCard> chosen = MiningManager::instance()->selectedHvxMine;
        if (chosen && chosen->assetId == AssetIds::MILK) TakeDeed(DeedText(TutorialDeed::Chosen, AssetIds::MILK));
    }
    if (screenIndex == CHOOSE_QUANTITY) QuantitySelectionNavigation();
    if (screenIndex == SEE_MINING) PointAtMilk<ActiveMineCard>();
}

/// The player is asked for five, and learns how to choose them.
void HVXConversionOnboarding::QuantitySelectionNavigation() {
    const Ref<MiningPanelUi> panel = MiningPanelUi::instance();
    const Ref<Amount> quantity = panel->object().GetComponentInChildren<Amount>();
    if (!quantity) return;
    const bool isEnough = quantity->Value() >= leastQuantity;
    const Ref<GameObject> mine = panel->samc_mineBtn->object(), more = quantity->object().FindBelow("MoreBtn");
    panel->samc_mineBtn->SetInteractable(isEnough);
    PointAtOnce({quantity->object(), mine, isEnough ? mine : more});
}

/// Its card is the second one, so that it can be seen.
template <class Card>
void HVXConversionOnboarding::PointAtMilk() {
    for (const Ref<Card>& card : MiningPanelUi::instance()->object().GetComponentsInChildren<Card>()) {
        if (card->assetId != AssetIds::MILK) continue;
        if (card->object().SiblingIndex() > 1) card->object().SetSiblingIndex(1);
        return PointAtOnce({card->object()});
    }
}

/// The hand is on the last one.
void HVXConversionOnboarding::PointAtOnce(const std::vector<Ref<GameObject>>& elements) {
    if (std::exchange(goal, elements.back()) == elements.back()) return;
    std::vector<std::string> addresses;
    for (const Ref<GameObject>& element : elements) addresses.push_back(Address::Of(*element));
    OnboardingManager::instance()->PointAt(addresses);
}

}  // namespace harvale
