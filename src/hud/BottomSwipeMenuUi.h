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

    /// The latest call counts: a menu that is still sliding turns back.
    void SwipeUp();
    void SwipeDown();
    /// True while the menu is open or slides up.
    bool IsExpanded() const { return isExpanded; }
    void OpenExchangePanel();

    // --- For tutorials ---

    void DisableBottomSwipeHolder() { holder->SetActive(false); }
    void EnableBottomSwipeHolder() { holder->SetActive(true); }
    /// Enables only the mill's button ("bottomPanelOpenForMill") or the exchange's ("bottomPanelOpenForExchange"). Any
    /// other value enables all buttons.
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
    Needed<GameObject> menuHolder;  ///< slides between `hidePos` and `unhidePos`
    Needed<GameObject> hidePos, unhidePos;
    Needed<CanvasGroup> swipeUpHolder, swipeDownHolder, menuButtonsHolder;
    Needed<Button> swipeUpBtn, swipeDownBtn;
    Needed<Button> inventoryBtn, shopBtn, grindBtn, exchangeBtn, miningBtn;
    Ref<GameObject> onboardingHandIcon;

    float swipingSpeed = 4;  // full slides each second
    Curve bottomSwipeAnimationCurve;
    float fraction = 0;  // 0 when closed, 1 when open
    bool isExpanded = false;
};

}  // namespace harvale
