#include "hud/PortfolioUi.h"

#include "core/HV_Timer.h"
#include "core/PanelRegistry.h"
#include "core/ports/ShownFarm.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Pointer.h"
#include "hud/Lift.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(PortfolioUi, Component, (PortfolioExpandView, PortfolioCollapseView),
                                      isPortfolioSelected, portfolioBtn, expandArrowImg, expandableView,
                                      portfolioValueTxt, gcBalanceTxt, hvTimeTxt, walletPanelBtn, gcPanelBtn,
                                      animationSpeed, portfolioAnimCurve, fraction)

void PortfolioUi::OnClaimed() {
    PanelRegistry::Add(*this, {.isOpen = [this] { return isPortfolioSelected; },
                               .close = [this] { PortfolioCollapseView(); },
                               .refusesActionPopups = true,
                               .hidesDisplay = false});
}

void PortfolioUi::OnStart() {
    portfolioBtn->onClick.Add([this] { isPortfolioSelected ? PortfolioCollapseView() : PortfolioExpandView(); });
    for (const Ref<Button>& button : expandableView->object().GetComponentsInChildren<Button>(true)) {
        button->onClick.Add([this] { PortfolioCollapseView(); });
    }
    ShowAt(0);
    if (!AllAssetsData::exists()) return;  // no game data: this scene is about to be left
    Listen(AllAssetsData::instance()->onBalanceSet, [this](const std::string& assetId) {
        if (assetId == AssetIds::HVX && isPortfolioSelected) UpdateBalances();
    });
}

// --- Unfolding -------------------------------------------------------------------------------------------------------

void PortfolioUi::PortfolioExpandView() {
    Select(true);
    UpdateBalances();
}

void PortfolioUi::PortfolioCollapseView() {
    Select(false);
}

void PortfolioUi::Select(bool isSelected) {
    isPortfolioSelected = isSelected;
    expandArrowImg->transform.SetLocalEulerAngles({0, 0, isSelected ? 180.0F : 0.0F});
}

void PortfolioUi::OnLateFrame() {
    if (isPortfolioSelected && (Pointer::IsPressedBeside() || Input::Get().ConsumeKey("Escape")))
        PortfolioCollapseView();
    if (isPortfolioSelected) UpdateHvTime();
    if (fraction != float(isPortfolioSelected)) Unfold();
}

void PortfolioUi::Unfold() {
    const float step = Clock::Get().FrameSeconds() * animationSpeed;
    fraction = std::clamp(fraction + (isPortfolioSelected ? step : -step), 0.0F, 1.0F);
    ShowAt(fraction);
}

void PortfolioUi::ShowAt(float part) {
    const float height = portfolioAnimCurve.At(part);
    expandableView->alpha = height;
    expandableView->transform().SetLocalScale({1, height, 1});
    expandableView->object().SetActive(part > 0);
}

// --- What it tells ---------------------------------------------------------------------------------------------------

/// Updates the number of HVX. On a visited farm, and while the catalogue has no HVX, the text stays as it is.
void PortfolioUi::UpdateBalances() {
    if (shownFarm == FarmType::COPLAYER_FARM) return;
    // Takes the balance from the catalogue, as `MyFundsData` may get a new one later.
    const Shared<AssetDetails> tokens = AllAssetsData::instance()->GetAssetDetails(AssetIds::HVX);
    if (tokens) gcBalanceTxt->SetText(FormatNumber(tokens->totalBalance, "0.00"));
}

void PortfolioUi::UpdateHvTime() {
    hvTimeTxt->SetText(HV_Timer::instance()->GetCurrentTime().Text("HH:mm"));
}

void PortfolioUi::OverRideSorting(bool value) {
    value ? LiftElement(object()) : DropElement(object());
}

}  // namespace harvale
