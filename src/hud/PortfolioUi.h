#pragma once
/// The chip over the farm with the total value of the player's assets. A tap unfolds it: it then shows his HVX and the
/// server's time, and has buttons to wallet and mining.

#include "engine/scene/Curve.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace harvale {

class PortfolioUi : public SingletonMono<PortfolioUi> {
    HARVALE_COMPONENT(PortfolioUi)
public:
    bool isPortfolioSelected = false;  ///< true once the chip begins to unfold, false once it begins to fold

    /// The latest call counts: a chip that is still folding or unfolding turns back.
    void PortfolioExpandView();
    void PortfolioCollapseView();
    /// Draws the chip in front of a tutorial's shade, or puts it back.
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
    Needed<Text> portfolioValueTxt;  ///< updated by a `PortfolioText`
    Needed<Text> gcBalanceTxt, hvTimeTxt;
    Ref<Button> walletPanelBtn, gcPanelBtn;

    float animationSpeed = 5;  // full movements each second
    Curve portfolioAnimCurve;
    float fraction = 0;  // 0 when folded, 1 when unfolded
};

}  // namespace harvale
