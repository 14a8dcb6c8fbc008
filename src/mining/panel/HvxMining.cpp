// The page on which extracts and goods become HVX, and the pane that asks how many.

#include "core/HV_Timer.h"
#include "core/ImageLoadHelper.h"
#include "core/PopupPanel.h"
#include "core/ports/Tutorial.h"
#include "engine/text/Numbers.h"
#include "mining/DifficultyPage.h"
#include "mining/RequiredGoodsAssetItem.h"
#include "mining/panel/MiningManager.h"
#include "mining/panel/MiningNotes.h"
#include "mining/panel/MiningPanelUi.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"
#include "session/practice/RoseFarmRequests.h"

namespace harvale {
namespace {

/// Large totals have two decimals, others three.
double RoundTotal(double hvx) {
    return RoundHalfEven(hvx, hvx > 100 ? 2 : 3);
}

}  // namespace

void MiningPanelUi::BindHvxMineUi() {
    samc_closeBtn->onClick.Add([this] { HideHvxMineUi(); });
    samc_infoBtn->onClick.Add([this] {
        const MiningNotes notes = MiningNotes::OfHvx();
        ShowInfo(notes.title, notes.message);
    });
    for (const Ref<Button>& button : {samc_nd_infoBtn, samc_nt_infoBtn}) {
        button->onClick.Add(&OpenDifficultyPage);
    }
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
    UpdateFilter();
    if (selectedAssetToMineHvxPanel->IsActiveSelf()) ShowHvxValue(*MiningManager::instance()->selectedHvxMine);
}

void MiningPanelUi::ShowInfo(const std::string& title, const std::string& message) {
    info_titleTxt->SetText(title);
    info_messageTxt->SetText(message);
    miningInfoPanel->Open();
}

// --- The pane --------------------------------------------------------------------------------------------------------

void MiningPanelUi::ShowHvxMineUi(Ref<HvxMineCard> card) {
    selectedAssetToMineHvxPanel->SetActive(true);
    ImageLoadHelper::LoadImage(card->imageUrl, samc_assetImg, 0, true);
    samc_assetNameTxt->SetText(card->assetName);
    const bool isExtract = card->hvxMineType == HvxMineCard::HvxMineType::v1;
    for (const Ref<GameObject>& part : {samc_qtyTxtObj, samc_question, samc_plusBtnHolder}) part->SetActive(isExtract);
    samc_requiredGoods->object().SetActive(!isExtract);
    const int there = int(WholePart(AllAssetsData::instance()->GetAvailableBal(card->assetId)));
    samc_qty->SetRange(0, IsInTutorial() ? there : MOST_AT_ONCE);
    samc_qty->SetWithoutEvent(0);
    ShowHvxValue(*card);
}

void MiningPanelUi::ShowHvxValue(const HvxMineCard& card) {
    samc_hvxValueTxt->SetText(NumberText(RoundHalfEven(card.GetTotalMinableValue(), 3)) + " HVX for each");
    UpdateReqGoodQty(samc_qty->Value());
}

void MiningPanelUi::HideHvxMineUi() {
    selectedAssetToMineHvxPanel->SetActive(false);
    hvxMiningCardsContentHolder->GetComponent<ToggleGroup>()->SetAllOff(false);
}

void MiningPanelUi::UpdateReqGoodQty(int qty) {
    const HvxMineCard& card = *MiningManager::instance()->selectedHvxMine;
    ShowYield(card, qty);
    const bool isEnough = ShowWhatIsThere(card, qty);
    samc_mineBtn->object().SetActive(isEnough);
    samc_mineEst->SetActive(isEnough && qty > 0);
    samc_insufficientWarningTxtObj->SetActive(!isEnough);
}

/// What gives nothing can't be used up. While the difficulty isn't known, the button says so.
void MiningPanelUi::ShowYield(const HvxMineCard& card, int qty) {
    const bool isWorthless = difficulty > 0 && card.GetTotalMinableValue() <= 0;
    const std::string total = NumberText(RoundTotal(card.GetTotalMinableValue() * qty));
    samc_totalHvxTxt->SetText(total + " HVX");
    samc_mineBtn->SetInteractable(qty > 0 && !isWorthless);
    enterQtyTooltip->SetActive(qty == 0);
    samc_mineBtnTxt->SetText(qty > 0 ? "create now for " + total + " hvx" : "Create HVX");
    samc_mineEstTxt->SetText("Est. Time " + HV_Timer::GetFormatedTimeFromHours(card.timeRequired));
}

/// False when the barn has too little.
bool MiningPanelUi::ShowWhatIsThere(const HvxMineCard& card, int qty) {
    if (card.hvxMineType == HvxMineCard::HvxMineType::v1) {
        const double balance = AllAssetsData::instance()->GetAvailableBal(card.assetId);
        samc_totalAssetValueTxt->SetText(std::to_string(WholePart(balance)));
        samc_qtyTxtObj->GetComponent<Image>()->SetStyle(balance >= 1 ? "pill" : "bubble.bad");
        return balance >= qty;
    }
    bool isEnough = true;
    samc_requiredGoods->Show<RequiredGoodsAssetItem>(card.goodsRequirement,
                                                     [&](RequiredGoodsAssetItem& tile, const auto& requirement) {
                                                         if (!tile.Show(requirement.first, requirement.second * qty))
                                                             isEnough = false;
                                                     });
    return isEnough;
}

void MiningPanelUi::StartHvxMining() {
    const Ref<MiningManager> manager = MiningManager::instance();
    const Ref<HvxMineCard> card = manager->selectedHvxMine;
    if (IsInTutorial()) {
        RoseFarmRequests::instance()->StartHVXMining(card->assetId, samc_qty->Value());
        Run(ActiveAssetMiningData::instance()->Load(ActiveAssetMiningData::HVX));
        tutorialPort.endTutorialStep(TutorialDeed::Ordered, card->assetId);
        return LeavePane(card);
    }
    if (shownFarm != FarmType::PLAYER_FARM) return;
    if (difficulty <= 0 && card->hvxMineType == HvxMineCard::HvxMineType::v1)
        return PopupPanel::instance()->SetMessage("Not able to fetch difficulty. Try again later.",
                                                  PopupMessageType::WARNING);
    Run(manager->HvxMining(card, samc_qty->Value()));
}

}  // namespace harvale
