#include "economy/Components.h"

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "economy/PortfolioText.h"
#include "economy/barn/InventoryAssetCard.h"
#include "economy/barn/InventoryPanelUi.h"
#include "economy/barn/InventorySelectedAssetPanel.h"
#include "economy/barn/SelectedCropStatusCard.h"
#include "farm/placing/TapActions.h"

namespace harvale {

void RegisterEconomyComponents() {
    RegisterComponents<InventoryPanelUi, InventorySelectedAssetPanel, InventoryAssetCard, SelectedCropStatusCard,
                       PortfolioText>();
}

void ConnectEconomy() {
    tapActions->Add(AssetType::Barn, [](GameObject&) { PanelRegistry::Open(PanelNames::BARN); });
}

}  // namespace harvale
