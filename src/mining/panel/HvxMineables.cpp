#include "mining/panel/HvxMineables.h"

#include "core/HV_Timer.h"
#include "core/ports/ShownFarm.h"
#include "engine/text/Numbers.h"
#include "mining/DifficultyPage.h"
#include "mining/panel/FillCards.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HvxMineables, Component, selectedAssetToMineHvxPanel, hvxMiningCardsContentHolder, samc_ndTxt,
                         samc_ntTxt, samc_nd_infoBtn, samc_nt_infoBtn)

void HvxMineables::OnCreate() {
    for (const Ref<Button>& button : {samc_nd_infoBtn, samc_nt_infoBtn}) button->onClick.Add(&OpenDifficultyPage);
}

void HvxMineables::Fill() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    samc_ndTxt->SetText("Network Difficulty : " + NumberText(loader->difficulty));
    samc_ntTxt->SetText("Network Time : " +
                        HV_Timer::GetShortTimeInMinTextFromHours(loader->timeRequiredForExtractsConversion));
    constexpr std::string_view file = "mining/panel/HvxMineCard";
    FillCards(cards, *loader->GetGcExtracts(), file, hvxMiningCardsContentHolder);
    FillCards(cards, *loader->GetCraftableItemConfig(), file, hvxMiningCardsContentHolder);
    if (selectedAssetToMineHvxPanel->object().IsActiveSelf()) selectedAssetToMineHvxPanel->Refresh();
    onFilled.Raise();
}

Task<> HvxMineables::Refresh() {
    if (shownFarm != FarmType::ROSE_FARM) co_await LoadGameData::instance()->LoadGcExtracts();
    if (HasObject()) Fill();
}

}  // namespace harvale
