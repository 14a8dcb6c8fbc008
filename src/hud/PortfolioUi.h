#pragma once
/// The chip over the farm with what the player's things are worth. A tap unfolds it: tokens, the server's time, and the
/// ways to wallet and mining.

#include "engine/scene/Curve.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace harvale {

class PortfolioUi : public SingletonMono<PortfolioUi> {
    HARVALE_COMPONENT(PortfolioUi)
public:
    bool isPortfolioSelected = false;  ///< unfolded, or on its way there

    /// The last wish counts: a view on its way turns back.
    void PortfolioExpandView();
    void PortfolioCollapseView();
    /// Lifts the chip above the shade of a tutorial, or puts it back.
    void OverRideSorting(bool value);

protected:
    void OnClaimed() override;
    void OnStart() override;
    void OnLateFrame() override;

private:
    void Select(bool isSelected);
    void Unfold();
    void ShowAt(float part);
    void UpdateBalances();
    void UpdateHvTime();

    Needed<Button> portfolioBtn;
    Needed<GameObject> expandArrowImg;
    Needed<CanvasGroup> expandableView;
    Needed<Text> portfolioValueTxt;  ///< follows the value by itself (PortfolioText.h)
    Needed<Text> gcBalanceTxt, hvTimeTxt;
    Ref<Button> walletPanelBtn, gcPanelBtn;

    float animationSpeed = 5;  // ways each second
    Curve portfolioAnimCurve;
    float fraction = 0;  // of the way to the unfolded view
};

}  // namespace harvale
