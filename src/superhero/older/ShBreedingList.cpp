#include "superhero/older/ShBreedingList.h"

#include <algorithm>

#include "core/Cover.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/older/ShBreedingChamber.h"
#include "superhero/older/ShBreedingItem.h"
#include "superhero/older/ShBreedingWizard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShBreedingList, Component, breedingActiveTabButton, breedingCompletedTabButton,
                         breedingNewTabButton, breedingCards, breedingsHolder, noBreedingTabHolder, breedingRoomHolder,
                         breedingRulesHolder, loaderUi, noBreedingPanelText, noExistingBreedingsNewBreedingButton)

void ShBreedingList::OnStart() {
    for (const Ref<Toggle>& tab : {breedingActiveTabButton, breedingCompletedTabButton, breedingNewTabButton}) {
        tab->onChanged.Add([this](bool isOn) {
            if (isOn) OnBreedingTabChanged();
        });
    }
    noExistingBreedingsNewBreedingButton->onClick.Add([this] { breedingNewTabButton->Set(true); });
    Listen(ShHouseManager::instance()->onBreedingsChanged, [this] {
        if (breedingCards->IsObjectActive()) UpdateBreedingsCards();
    });
}

void ShBreedingList::BreedingPanelEnable() {
    ShowTab(breedingActiveTabButton);
}

void ShBreedingList::ShowTab(const Ref<Toggle>& button) {
    button->SetWithoutEvent(true);
    OnBreedingTabChanged();
}

void ShBreedingList::OnBreedingTabChanged() {
    const bool isNew = breedingNewTabButton->IsOn();
    breedingsHolder->SetActive(!isNew);
    breedingRoomHolder->SetActive(!isNew);
    breedingRulesHolder->SetActive(isNew);
    if (isNew) return ShBreedingWizard::instance()->SetupBreedingInitiationRoom();
    UpdateBreedingsCards();
    if (breedingCards->Count() == 0 || ShHouseManager::instance()->orders.IsStale()) Run(LoadBreedingsCards());
}

/// Fills the list. The breeding in the chamber stays chosen as long as it is in the list.
void ShBreedingList::UpdateBreedingsCards() {
    const Ref<ShBreedingChamber> chamber = ShBreedingChamber::instance();
    const bool isActiveTab = breedingActiveTabButton->IsOn();
    std::vector<Breedings> shown = ShHouseManager::instance()->GetBreedings();
    std::erase_if(shown, [&](const Breedings& breeding) { return breeding.babyAsset.empty() != isActiveTab; });
    auto chosen = std::ranges::find(shown, chamber->ShownId(), &Breedings::id);
    if (chosen == shown.end()) chosen = shown.begin();
    breedingCards->Show<ShBreedingItem>(shown, [&](ShBreedingItem& card, const Breedings& breeding) {
        card.SetBreedingData(breeding);
        card.GetComponent<Toggle>()->SetWithoutEvent(breeding.id == chosen->id);
    });
    noBreedingTabHolder->SetActive(shown.empty());
    noBreedingPanelText->SetText(isActiveTab ? "No Active Breedings" : "No Complete Breedings");
    shown.empty() ? chamber->ResetChamber() : chamber->UpdateBreedingChamberDisplay(*chosen);
}

Task<> ShBreedingList::LoadBreedingsCards() {
    const Cover cover(loaderUi);
    co_await ShHouseManager::instance()->GetListOfBreedings();
}

}  // namespace harvale
