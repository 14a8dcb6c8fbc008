#include "mining/station/CraftingItemListView.h"

#include "hud/tours/OnBoardingHandler.h"
#include "mining/station/CraftableItemAssetCard.h"
#include "mining/station/GcConvertionUi.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CraftingItemListView, Component, listView, scroller, craftItemAssetCards, detailsView)

namespace {

constexpr int explainedCard = 1;  // the tour shows the second one

}  // namespace

void CraftingItemListView::OnCreate() {
    craftItemAssetCards->onChosen.Add([this](size_t place) { ShowCraftingItemDetailView(place); });
    scroller->onFocused.Add([this](int place) { OnCardFocus(place); });
    if (const auto tour = HVXMiningOnBoardingHandler::instance()) tour->Add(*this, 1);
}

void CraftingItemListView::OnEnable() {
    craftableItems = *LoadGameData::instance()->GetCraftableItemConfig();
    craftItemAssetCards->Show<CraftableItemAssetCard>(
        craftableItems, [](CraftableItemAssetCard& card, const HVXMiningGood& good) { card.Init(good); });
    OnCardFocus(scroller->FocusedIndex());
    ShowCraftingItemListView();
    StartRoutine(GoRound());
}

/// Makes the row of cards endless after its first layout.
Routine CraftingItemListView::GoRound() {
    if (std::exchange(goesRound, craftItemAssetCards->Count() > 1)) co_return;
    co_await EndOfFrame();
    scroller->GoRound();
}

void CraftingItemListView::OnCardFocus(int place) {
    for (size_t i = 0; i < craftItemAssetCards->Count(); ++i) {
        (*craftItemAssetCards)[i]->GetComponent<CraftableItemAssetCard>()->UpdateGlowVisibility(int(i) == place);
    }
}

/// Opens the page of a good. The back button then leads to the list, and from there to the station's first page.
void CraftingItemListView::ShowCraftingItemDetailView(size_t place) {
    listView->SetActive(false);
    detailsView->Init(craftableItems.at(place));
    GcConvertionUi::instance()->SetupBackButton([this] {
        ShowCraftingItemListView();
        GcConvertionUi::instance()->SetupBackButton([] { GcConvertionUi::instance()->ShowHVXMiningOptionsPanel(); });
    });
}

void CraftingItemListView::ShowCraftingItemListView() {
    detailsView->object().SetActive(false);
    listView->SetActive(true);
}

// --- The tour --------------------------------------------------------------------------------------------------------

Routine CraftingItemListView::PrepareOnBoardingScreen() {
    co_await Seconds(1);
}

void CraftingItemListView::UpdateScreen() {
    if (craftItemAssetCards->Count() <= explainedCard) return;
    HVXMiningOnBoardingHandler::instance()->Lift(*(*craftItemAssetCards)[explainedCard]);
}

Routine CraftingItemListView::OnBoardingAction() {
    if (craftItemAssetCards->Count() <= explainedCard) co_return;
    co_await NextFrame();
    ShowCraftingItemDetailView(explainedCard);
}

}  // namespace harvale
