#include "hud/PanelController.h"

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "farm/scene/GameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(PanelController, Component, (OnInventoryClick, OnGrindingClick, OnExchangeClick))

void PanelController::OnInventoryClick() {
    PanelRegistry::Open(PanelNames::BARN);
}

void PanelController::OnGrindingClick() {
    PanelRegistry::Open(PanelNames::FEED_MILL);
}

void PanelController::OnExchangeClick() {
    GameManager::instance()->webView->OpenExchangePage();
}

}  // namespace harvale
