#include "superhero/panel/ShBreedingTab.h"

#include <fmt/format.h>

#include "core/Cover.h"
#include "engine/ui/ScrollView.h"
#include "server/ShowFailure.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/panel/BreedingView.h"
#include "superhero/panel/NewBreeding.h"
#include "superhero/panel/ShBreedingCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShBreedingTab, Component, breedings, meals, breedingCountTxt, breedInfoPanel,
                         breedHistoryPanel, newBreedingAddBtn, loaderUi)

void ShBreedingTab::OnStart() {
    Listen(ShHouseManager::instance()->onBreedingsChanged, [this] { LoadShBreedingData(); });
    newBreedingAddBtn->onClick.Add([] { NewBreeding::instance()->OpenBreedSelectionPanel(); });
}

void ShBreedingTab::LoadShBreedingData() {
    const std::vector<Breedings> shown = InCardOrder(ShHouseManager::instance()->GetBreedings());
    breedingCountTxt->SetText(fmt::format("Breeding • {}", shown.size()));
    const bool isChosenThere = ShHouseManager::instance()->FindBreeding(breedInfoPanel->GetId());
    const int chosen = isChosenThere ? breedInfoPanel->GetId() : shown.empty() ? 0 : shown.front().id;
    breedings->Show<ShBreedingCard>(shown, [chosen](ShBreedingCard& card, const Breedings& breeding) {
        card.Init(breeding);
        card.GetComponent<Toggle>()->SetWithoutEvent(breeding.id == chosen);
    });
    OpenBreedInfoPanel(chosen);
    Filter(filter);
}

int ShBreedingTab::Filter(const ShFilter& wanted) {
    filter = wanted;
    const int shown = Narrow<ShBreedingCard>(*breedings, filter);
    newBreedingAddBtn->object().SetActive(shown > 0 || !filter.IsOn());  // else the page says that nothing was found
    return shown;
}

void ShBreedingTab::OpenBreedInfoPanel(int breedingId) {
    const Breedings* breeding = ShHouseManager::instance()->FindBreeding(breedingId);
    breedInfoPanel->object().SetActive(breeding);
    if (breeding) breedInfoPanel->Init(*breeding);
}

// --- Meals -----------------------------------------------------------------------------------------------------------

Task<> ShBreedingTab::AskForMeals() {
    if (ShHouseManager::instance()->orders.IsStale()) co_await ShHouseManager::instance()->GetListOfBreedings();
    if (!HasObject()) co_return;
    for (const Breedings& breeding : ShHouseManager::instance()->GetBreedings()) {
        if (StateOf(breeding) == BreedingState::Running) Run(AskForMeals(breeding.id));
    }
}

Task<> ShBreedingTab::AskForMeals(int breedingId) {
    co_await ShHouseManager::instance()->GetBreedingFeedHistory(breedingId);
    if (HasObject()) LoadShBreedingData();
}

std::vector<DateTime> DaysOfBreeding(DateTime start, DateTime now) {
    std::vector<DateTime> days;
    const int last = int((now.StartOfDay() - start).Days()) + 1;
    for (int day = 0; day <= last; ++day) days.push_back(start.AddDays(day));
    return days;
}

Task<> ShBreedingTab::OpenBreedHistoryPanel(int breedingId) {
    const Cover cover(loaderUi);
    const Response reply = co_await ShHouseManager::instance()->GetBreedingFeedHistory(breedingId);
    if (!reply.success) co_return ShowFailure(reply);
    const Breedings* breeding = HasObject() ? ShHouseManager::instance()->FindBreeding(breedingId) : nullptr;
    if (!breeding || !breedInfoPanel->IsObjectActive()) co_return;  // the player has left the tab
    breedHistoryPanel->Open();
    OnSecond();
    StartRoutine(RevealToday());
}

void ShBreedingTab::OnSecond() {  // new days add rows
    const Breedings* breeding = ShHouseManager::instance()->FindBreeding(breedInfoPanel->GetId());
    if (breeding && breedHistoryPanel->isOpened) ShowFedDays(*meals, *breeding, {DaysOfBreeding, "dd-MMM-yy"});
}

/// Scrolls to the end, where today's row is. Waits for the next frame: only then the rows have their places.
Routine ShBreedingTab::RevealToday() {
    co_await NextFrame();
    meals->GetComponent<ScrollView>()->SetNormalizedPosition({0, 0});
}

Task<> ShBreedingTab::GiveBreedFeed(int breedingId) {
    const Cover cover(loaderUi);
    co_await ShHouseManager::instance()->FeedForCurrentBreeding(breedingId);
}

Task<> ShBreedingTab::HatchEgg(int breedingId) {
    const Cover cover(loaderUi);
    co_await ShHouseManager::instance()->CallBreedingAcknowledgement(breedingId);
}

}  // namespace harvale
