// The page on which extracts and goods become HVX, and the pane that asks how many.

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/PopupPanel.h"
#include "core/ports/ShownFarm.h"
#include "engine/text/Numbers.h"
#include "mining/panel/MiningManager.h"
#include "mining/panel/MiningPanelUi.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

/// Large totals have two decimals, others three.
double RoundTotal(double hvx) {
    return RoundHalfEven(hvx, hvx > 100 ? 2 : 3);
}

}  // namespace

void MiningPanelUi::BindHvxMineUi() {
    samc_closeBtn->onClick.Add([this] { HideHvxMineUi(); });
    samc_qty->onChanged.Add([this](int qty) { UpdateReqGoodQty(qty); });
    samc_mineBtn->onClick.Add([this] { StartHvxMining(); });
}

void MiningPanelUi::SetupHvxMineables() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    difficulty = loader->difficulty;
    networkTimeRequired = loader->timeRequiredForExtractsConversion;
    samc_ndTxt->SetText("Network Difficulty : " + NumberText(difficulty));
    samc_ntTxt->SetText("Network Time : " + HV_Timer::GetShortTimeInMinTextFromHours(networkTimeRequired));
    constexpr std::string_view file = "mining/panel/HvxMineCard";
    FillCards(hvxMineableList, *loader->GetGcExtracts(), file, hvxMiningCardsContentHolder);
    FillCards(hvxMineableList, *loader->GetCraftableItemConfig(), file, hvxMiningCardsContentHolder);
}

// --- The pane --------------------------------------------------------------------------------------------------------

void MiningPanelUi::ShowHvxMineUi(Ref<HvxMineCard> card) {
    selectedAssetToMineHvxPanel->SetActive(true);
    ImageLoadHelper::LoadImage(card->imageUrl, samc_assetImg, 0, true);
    samc_assetNameTxt->SetText(card->assetName);
    samc_hvxValueTxt->SetText(NumberText(RoundHalfEven(card->GetTotalMinableValue(), 3)) + " HVX for each");
    samc_qty->SetRange(0, MOST_AT_ONCE);
    samc_qty->SetWithoutEvent(0);
    UpdateReqGoodQty(0);
}

void MiningPanelUi::HideHvxMineUi() {
    selectedAssetToMineHvxPanel->SetActive(false);
    hvxMiningCardsContentHolder->GetComponent<ToggleGroup>()->SetAllOff(false);
}

void MiningPanelUi::LeaveHvxMineUi(Ref<HvxMineCard> card) {
    const bool isStillAsked = card && card == MiningManager::instance()->selectedHvxMine;
    if (!isStillAsked || !selectedAssetToMineHvxPanel->IsActive()) return;
    HideHvxMineUi();
    OpenAt(Tab::ACTIVE);
}

void MiningPanelUi::UpdateReqGoodQty(int qty) {
    const HvxMineCard& card = *MiningManager::instance()->selectedHvxMine;
    ShowYield(card, qty);
    const bool isEnough = IsEnoughFor(card, qty);
    samc_mineBtn->object().SetActive(isEnough);
    samc_mineEstTxt->object().SetActive(isEnough);
    samc_insufficientWarningTxtObj->SetActive(!isEnough);
}

void MiningPanelUi::ShowYield(const HvxMineCard& card, int qty) {
    const std::string total = NumberText(RoundTotal(card.GetTotalMinableValue() * qty));
    samc_totalHvxTxt->SetText(total + " HVX");
    samc_mineBtn->SetInteractable(qty > 0);
    samc_mineBtnTxt->SetText(qty > 0 ? "create now for " + total + " hvx" : "Create HVX");
    samc_mineEstTxt->SetText(qty > 0 ? "Est. Time " + HV_Timer::GetFormatedTimeFromHours(card.timeRequired) : "");
}

bool MiningPanelUi::IsEnoughFor(const HvxMineCard& card, int qty) {
    const double balance = AllAssetsData::instance()->GetAvailableBal(card.assetId);
    samc_totalAssetValueTxt->SetText(std::to_string(WholePart(balance)));
    return balance >= qty;
}

void MiningPanelUi::StartHvxMining() {
    if (*shownFarm != FarmType::PLAYER_FARM) return;
    if (difficulty <= 0)
        return PopupPanel::instance()->SetMessage("Not able to fetch difficulty. Try again later.",
                                                  PopupMessageType::WARNING);
    const Ref<MiningManager> manager = MiningManager::instance();
    Run(manager->HvxMining(manager->selectedHvxMine, samc_qty->Value()));
}

}  // namespace harvale
