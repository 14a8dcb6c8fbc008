#include "mining/Components.h"

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "farm/placing/TapActions.h"
#include "mining/panel/MiningManager.h"
#include "mining/panel/MiningPanelUi.h"

namespace harvale {

void RegisterMiningComponents() {
    RegisterComponents<MiningPanelUi, MiningManager, HvxMineCard, ActiveMineCard>();
}

void ConnectMining() {
    tapActions->Add(AssetType::HVXMachine, [](GameObject&) { PanelRegistry::Open(PanelNames::MINING); });
}

}  // namespace harvale
