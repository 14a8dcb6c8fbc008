#pragma once
/// The farm's main menu: a tab at the lower edge that slides up into a row of buttons, and down again.

#include <string>

#include "engine/scene/Curve.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace harvale {

class BottomSwipeMenuUi : public SingletonMono<BottomSwipeMenuUi> {
    HARVALE_COMPONENT(BottomSwipeMenuUi)
public:
    bool isSwipingUp = false, isSwipingDown = false;

    /// The last wish counts: a menu on its way turns back.
    void SwipeUp();
    void SwipeDown();
    /// Open, or on its way there.
    bool IsExpanded() const { return isExpanded; }
    void OpenExchangePanel();

    // --- For tutorials ---

    void DisableBottomSwipeHolder() { holder->SetActive(false); }
    void EnableBottomSwipeHolder() { holder->SetActive(true); }
    /// Leaves one button usable: "bottomPanelOpenForMill" or "bottomPanelOpenForExchange". Anything else frees all.
    void SwitchInteractionForOnboarding(const std::string& val);
    void OverRideSorting(bool value);
    Ref<Button> GetSwipeUpButton() const { return swipeUpBtn; }
    Ref<Button> GetSwipeDownButton() const { return swipeDownBtn; }

protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    void Turn(bool isUp);
    void Slide();
    void ShowAt(float part);

    Needed<GameObject> holder;
    Needed<GameObject> menuHolder;  ///< slides between the two places
    Needed<GameObject> hidePos, unhidePos;
    Needed<CanvasGroup> swipeUpHolder, swipeDownHolder, menuButtonsHolder;
    Needed<Button> swipeUpBtn, swipeDownBtn;
    Needed<Button> inventoryBtn, shopBtn, grindBtn, exchangeBtn, miningBtn;
    Ref<GameObject> onboardingHandIcon;

    float swipingSpeed = 4;  // ways each second
    Curve bottomSwipeAnimationCurve;
    float fraction = 0;  // of the way up
    bool isExpanded = false;
};

}  // namespace harvale
