#include "mining/panel/MiningPanelUi.h"

#include "core/constants/BillboardPanelCodeConst.h"
#include "engine/text/Numbers.h"
#include "farm/placing/AssetOptionsUi.h"
#include "session/LoadGameData.h"
#include "session/MyFundsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MiningPanelUi, Panel, difficulty, networkTimeRequired, portfolioTxt, tabButtons, tabViews,
                         hvxMiningCardsContentHolder, activeMiningCardsContentHolder, hvxMineableList,
                         activeMineableList, selectedAssetToMineHvxPanel, samc_closeBtn, samc_ndTxt, samc_ntTxt,
                         samc_assetImg, samc_assetNameTxt, samc_hvxValueTxt, samc_totalAssetValueTxt, samc_totalHvxTxt,
                         samc_qty, samc_mineBtn, samc_mineBtnTxt, samc_mineEstTxt, samc_insufficientWarningTxtObj,
                         activeMiningsCountTxt, activeMiningsEmptyMsg)

RegisteredPanel MiningPanelUi::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.codes = {{BillboardPanelCodeConst::HVX_MINING, [this] { OpenHvxMining(); }}};
    return entry;
}

void MiningPanelUi::OnStart() {
    Panel::OnStart();
    for (size_t tab = 0; tab < tabButtons.size(); ++tab) {
        tabButtons[tab]->onChanged.Add([this, tab](bool isOn) {
            if (isOn) SwitchTab(Tab(tab));
        });
    }
    BindHvxMineUi();
    Listen(*MyFundsData::UpdatePortfolioValue,
           [this](double portfolio) { portfolioTxt->SetText(NumberText(portfolio) + " USDT"); });
    if (LoadGameData::exists()) Run(RefreshData());
}

void MiningPanelUi::OpenAt(Tab tab) {
    Open();
    tabButtons[size_t(tab)]->Set(true);
}

void MiningPanelUi::OnOpened() {
    if (AssetOptionsUi::exists()) AssetOptionsUi::instance()->CloseAssetOptions();
    tabButtons[size_t(Tab::HVX)]->SetWithoutEvent(true);
    SwitchTab(Tab::HVX);
    Run(RefreshData());
}

void MiningPanelUi::OnClosed() {
    HideHvxMineUi();
}

void MiningPanelUi::SwitchTab(Tab tab) {
    for (size_t i = 0; i < tabViews.size(); ++i) tabViews[i]->SetActive(i == size_t(tab));
}

/// A list that can't be had leaves what was there.
Task<> MiningPanelUi::RefreshData() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    Task<> runningMinings = SetupActiveHvxMiningList();
    co_await loader->LoadGcExtracts();
    if (!HasObject()) co_return;
    SetupHvxMineables();
    co_await runningMinings;
}

}  // namespace harvale
