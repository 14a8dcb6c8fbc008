#include "onboarding/InterfaceSteps.h"

#include <algorithm>
#include <string>

#include "core/PanelRegistry.h"
#include "core/PanelShifter.h"
#include "core/constants/PanelNames.h"
#include "crops_animals/sheds/ShedFeedingUI.h"
#include "economy/barn/InventoryPanelUi.h"
#include "hud/BottomSwipeMenuUi.h"
#include "hud/FloatingUIHandler.h"
#include "hud/LobbyController.h"
#include "hud/PortfolioUi.h"
#include "onboarding/DroneFlight.h"
#include "onboarding/OnboardingConst.h"
#include "onboarding/OnboardingScript.h"
#include "onboarding/OnboardingSuccessScreen.h"
#include "onboarding/OnboardingUIEvents.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

/// Slides the menu up with a single usable button, and hides what earlier steps have shown.
void ShowBottomMenu(const OnboardingInteraction& step) {
    FloatingUIHandler::instance()->HideAllPanel();
    LobbyController::instance()->ShowBottomSwipeInteraction();
    PanelShifter::instance()->ShowDefault();
    BottomSwipeMenuUi::instance()->SwitchInteractionForOnboarding(step.isUiInteraction);
    BottomSwipeMenuUi::instance()->SwipeUp();
}

void OpenBarn(const OnboardingInteraction& step) {
    LobbyController::instance()->HideBottomSwipeInteraction();
    InventoryPanelUi::instance()->OpenNear(step.assetId);
}

void ShowInBarn(const OnboardingInteraction& step) {
    OpenBarn(step);
    InventoryPanelUi::instance()->Choose(step.assetId);
}

/// If the player has closed the barn, opens it again with the banana tree selected.
void KeepBarnOpen(const OnboardingInteraction&) {
    if (!PanelRegistry::IsOpen(PanelNames::BARN)) ShowInBarn({.assetId = AssetIds::BANANA_TREE});
}

/// Closes the barn and opens the shed with the hungry animals.
void FeedAnimals(const OnboardingInteraction&) {
    PanelRegistry::Close(PanelNames::BARN);
    ShedFeedingUI::OpenHungryShed();
}

void ShowPortfolio(const OnboardingInteraction&) {
    constexpr int portfolioChip = 2;
    FloatingUIHandler::instance()->EnablePanelByIndex(portfolioChip);
    PortfolioUi::instance()->PortfolioExpandView();
}

void FoldPortfolio(const OnboardingInteraction&) {
    PortfolioUi::instance()->PortfolioCollapseView();
}

struct InterfaceStep {
    std::string_view key;
    void (*begin)(const OnboardingInteraction&) = nullptr;
    bool isAboutOpenCard = false;
};

using Const = OnboardingConst;
constexpr InterfaceStep interfaceSteps[] = {
    {Const::ROSE_WELCOME, [](const OnboardingInteraction&) { OnboardingUIEvents::instance()->ShowDisclaimer(); }},
    {Const::DRONE_VIDEO, [](const OnboardingInteraction&) { DroneFlight::instance()->PlayDroneAnimation(); }},
    {Const::SEED_PANEL, nullptr, true},
    {Const::WELL_COLLECT_OPEN, nullptr, true},
    {Const::FEED_PANEL_OPEN, nullptr, true},
    {Const::BOTTOM_PANEL_OPEN_FORMILL, ShowBottomMenu},
    {Const::BOTTOM_PANEL_OPEN_FOREXCHANGE, ShowBottomMenu},
    {Const::INVENTORY_PANEL_OPEN, ShowInBarn},
    {Const::INVENTORY_PANEL_CLOSE, FeedAnimals},
    {Const::BARN_PLACE_ASSET, OpenBarn},
    {Const::BARN_PLACE_ASSET_BUTTON, KeepBarnOpen},
    {Const::PORTFOLIO_PANEL_OPEN, ShowPortfolio},
    {Const::PORTFOLIO_PANEL_CLOSE, FoldPortfolio},
    {Const::STATIC_REWARD_PANEL,
     [](const OnboardingInteraction&) { OnboardingSuccessScreen::instance()->ShowStaticRewardPanel(); }},
};

const InterfaceStep* StepFor(const OnboardingInteraction& step) {
    const auto found = std::ranges::find(interfaceSteps, step.isUiInteraction, &InterfaceStep::key);
    return found == std::end(interfaceSteps) ? nullptr : found;
}

}  // namespace

void BeginInterfaceStep(const OnboardingInteraction& step) {
    const InterfaceStep* found = StepFor(step);
    if (found && found->begin) found->begin(step);
}

bool IsAboutOpenCard(const OnboardingInteraction& step) {
    const InterfaceStep* found = StepFor(step);
    return found && found->isAboutOpenCard;
}

}  // namespace harvale
