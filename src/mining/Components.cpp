#include "mining/Components.h"

#include "core/PanelRegistry.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Buying.h"
#include "core/ports/Links.h"
#include "farm/placing/TapActions.h"
#include "mining/ActiveAssetMiningData.h"
#include "mining/Miner.h"
#include "mining/RequiredGoodsAssetItem.h"
#include "mining/building/BiomePanelUI.h"
#include "mining/building/HVXBuildingAnimations.h"
#include "mining/jobs/JobHistory.h"
#include "mining/jobs/JobHistoryItem.h"
#include "mining/jobs/JobItem.h"
#include "mining/jobs/MiningAvatarStatus.h"
#include "mining/mysterybox/BoxOpeningPanel.h"
#include "mining/mysterybox/CardOpenTrigger.h"
#include "mining/mysterybox/MysteryboxExtractPrefab.h"
#include "mining/mysterybox/MysteryboxPanel.h"
#include "mining/panel/MiningManager.h"
#include "mining/panel/MiningNotes.h"
#include "mining/panel/MiningPanelUi.h"
#include "mining/station/ActiveHVXMiningItem.h"
#include "mining/station/ActiveMiningUi.h"
#include "mining/station/ActiveMiningUiItem.h"
#include "mining/station/AssetMiningData.h"
#include "mining/station/AssetMiningUi.h"
#include "mining/station/CraftingItemListView.h"
#include "mining/station/DifficultyDisplay.h"
#include "mining/station/ExtractAssetCard.h"
#include "mining/station/GcConvertionUi.h"
#include "mining/station/HVXMiningOptionsView.h"
#include "mining/station/HiringMiners.h"
#include "mining/station/HvxAssetsView.h"
#include "mining/station/MiningStationStand.h"
#include "mining/station/SingleMiningView.h"

namespace harvale {

void RegisterMiningComponents() {
    RegisterComponents<MiningPanelUi, MiningManager, HvxMineCard, AssetMineCard, ActiveMineCard>();
    RegisterComponents<HvxMineables, HvxMinePane, AssetMineables, AssetMinePane, RunningMinings>();
    RegisterComponents<StagePopups, MiningNotes>();
    RegisterComponents<MiningAvatarStatus, JobItem, JobHistory, JobHistoryItem>();
    RegisterComponents<RequiredGoodsAssetItem, HVXBuildingAnimations, BiomePanelUI>();
    RegisterComponents<MysteryboxPanel, MysteryBoxItem, SelectExtractPanel, MysteryboxExtractPrefab>();
    RegisterComponents<BoxOpeningPanel, CardOpenTrigger>();
    RegisterComponents<GcConvertionUi, HVXMiningOptionsView, SingleMiningView, ExtractAssetCard, HvxAssetsView>();
    RegisterComponents<CraftingItemListView, CraftingItemDetailsView, CraftableItemAssetCard>();
    RegisterComponents<AssetMiningData, AssetMiningUi, AssetMiningUiItem, Miner>();
    RegisterComponents<ActiveAssetMiningData, ActiveMiningUi, ActiveMiningUiItem, ActiveHVXMiningItem, HiringMiners>();
    RegisterComponents<MiningStationStand, DifficultyDisplay>();
}

void ConnectMining() {
    tapActions->Add(AssetType::HVXMachine, [](GameObject&) { PanelRegistry::Open(PanelNames::MINING); });
    tapActions->Add(AssetType::MainHouse, [](GameObject&) { PanelRegistry::Open(PanelNames::JOB_BOARD); });
    tapActions->Add(AssetType::MysteryBox,
                    [](GameObject&) { PanelRegistry::OpenByCode(BillboardPanelCodeConst::MYSTERY_BOXES); });
    buyingPort.mineAsset = [](const std::string& assetId) {
        if (MiningPanelUi::exists()) MiningPanelUi::instance()->OpenFromInfoPanel(assetId);
    };
    linksPort.openSharedJob = [] {
        if (MiningAvatarStatus::exists()) Run(MiningAvatarStatus::instance()->CheckSharedJob());
    };
}

}  // namespace harvale
