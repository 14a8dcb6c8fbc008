#include "hud/BottomSwipeMenuUi.h"

#include "core/constants/FeatureIdConst.h"
#include "core/ports/Tutorial.h"
#include "engine/base/Clock.h"
#include "engine/ui/Pointer.h"
#include "farm/scene/GameManager.h"
#include "hud/Lift.h"
#include "hud/PanelButton.h"

namespace harvale {
namespace {

/// Deactivates a group once it is invisible, so that it takes no taps.
void Fade(CanvasGroup& group, float alpha) {
    group.alpha = alpha;
    group.object().SetActive(alpha > 0);
}

}  // namespace

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(BottomSwipeMenuUi, Component, (SwipeUp, SwipeDown, OpenExchangePanel),
                                      isSwipingUp, isSwipingDown, holder, menuHolder, hidePos, unhidePos, swipeUpHolder,
                                      swipeDownHolder, menuButtonsHolder, swipeUpBtn, swipeDownBtn, inventoryBtn,
                                      shopBtn, grindBtn, exchangeBtn, miningBtn, onboardingHandIcon, swipingSpeed,
                                      bottomSwipeAnimationCurve, fraction)

void BottomSwipeMenuUi::OnStart() {
    swipeUpBtn->onClick.Add([this] { SwipeUp(); });
    for (const Ref<Button>& button : {swipeDownBtn, inventoryBtn, shopBtn, grindBtn, exchangeBtn, miningBtn}) {
        button->onClick.Add([this] { SwipeDown(); });
    }
    exchangeBtn->onClick.Add([this] { OpenExchangePanel(); });
    ShowAt(0);
}

void BottomSwipeMenuUi::SwipeUp() {
    Turn(true);
    if (onboardingHandIcon) onboardingHandIcon->SetActive(IsInTutorial());
}

void BottomSwipeMenuUi::SwipeDown() {
    Turn(false);
}

/// Gives the taps to the new handle at once, even if the old one lies over it until it has faded out.
void BottomSwipeMenuUi::Turn(bool isUp) {
    isExpanded = isSwipingUp = isUp;
    isSwipingDown = !isUp;
    swipeUpHolder->takesTaps = !isUp;
    swipeDownHolder->takesTaps = menuButtonsHolder->takesTaps = isUp;
}

void BottomSwipeMenuUi::OnLateFrame() {
    if (isExpanded && Pointer::IsPressedBeside()) SwipeDown();
    if (isSwipingUp || isSwipingDown) Slide();
}

void BottomSwipeMenuUi::Slide() {
    const float step = Clock::Get().FrameSeconds() * swipingSpeed;
    fraction = std::clamp(fraction + (isSwipingUp ? step : -step), 0.0F, 1.0F);
    ShowAt(fraction);
    if (fraction == 0 || fraction == 1) isSwipingUp = isSwipingDown = false;
}

void BottomSwipeMenuUi::ShowAt(float part) {
    const float way = bottomSwipeAnimationCurve.At(part);
    const Vec3 from = hidePos->transform.Position(), to = unhidePos->transform.Position();
    menuHolder->transform.SetPosition(from + (to - from) * std::clamp(way, 0.0F, 1.0F));
    Fade(*swipeUpHolder, 1 - way);
    Fade(*swipeDownHolder, way);
    Fade(*menuButtonsHolder, way);
}

void BottomSwipeMenuUi::OpenExchangePanel() {
    SwitchInteractionForOnboarding("");
    if (shownFarm == FarmType::PLAYER_FARM) {
        if (MayUseFeature(FeatureIdConst::FEATURE_TRADE)) GameManager::instance()->webView->OpenExchangePage();
    } else if (IsInTutorial()) {
        DisableBottomSwipeHolder();
        tutorialPort.endTutorialStep(TutorialAction::Opened, "exchange");
    }
}

void BottomSwipeMenuUi::SwitchInteractionForOnboarding(const std::string& val) {
    const bool isForMill = val == "bottomPanelOpenForMill", isForExchange = val == "bottomPanelOpenForExchange";
    for (const Ref<Button>& button : {inventoryBtn, shopBtn, miningBtn}) {
        button->SetInteractable(!isForMill && !isForExchange);
    }
    grindBtn->SetInteractable(!isForExchange);
    exchangeBtn->SetInteractable(!isForMill);
}

void BottomSwipeMenuUi::OverRideSorting(bool value) {
    value ? LiftElement(object()) : DropElement(object());
}

}  // namespace harvale
