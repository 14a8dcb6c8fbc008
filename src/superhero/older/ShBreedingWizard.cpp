#include "superhero/older/ShBreedingWizard.h"

#include <fmt/format.h>

#include "core/Cover.h"
#include "core/PopupPanel.h"
#include "server/records/Farm.h"
#include "superhero/house/HeroView.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/older/OwnedHeroes.h"
#include "superhero/older/ShBreedingChamber.h"
#include "superhero/older/ShBreedingList.h"
#include "superhero/older/ShHousePanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShBreedingWizard, Component, breedingProcessScreens, breedingNewTabHolder,
                         breedingsNoSuperheroPanel, shBreedingActionBubble, loaderUi, breedingNoSuperheroText,
                         shBreedingActionBubbleText, breedingsNoSuperheroPanelBuyButton, newBreedingButton,
                         shBreedingProcessContinueButton, shBreedingProcessGoBackButton, maleShDropdown,
                         femaleShDropdown, breedingMaleShImage, breedingFemaleShImage, gen1AButton, gen1BButton,
                         confirmationScreenMaleShImage, confirmationScreenFemaleShImage, confirmationScreenMaleShText,
                         confirmationScreenFemaleShText, selectedGenerationText, selectedNoOfDaysText,
                         breedingStartedPanel, breedingSuccessMsgText)

namespace {

std::vector<std::string> IdsOf(const std::vector<Asset>& heroes) {
    std::vector<std::string> ids;
    for (const Asset& hero : heroes) ids.push_back(hero.id);
    return ids;
}

}  // namespace

void ShBreedingWizard::OnStart() {
    maleShDropdown->onChanged.Add([this](int) { Choose(Father()); });
    femaleShDropdown->onChanged.Add([this](int) { Choose(Mother()); });
    newBreedingButton->onClick.Add([this] { ChangeBreedingProcessScreens(PAIR); });
    shBreedingProcessContinueButton->onClick.Add([this] { return Continue(); });
    shBreedingProcessGoBackButton->onClick.Add(
        [this] { ChangeBreedingProcessScreens(shBreedingProcessScreenIndex - 1); });
    breedingsNoSuperheroPanelBuyButton->onClick.Add([] { ShHousePanel::instance()->GoToAssetMining(); });
}

void ShBreedingWizard::SetupBreedingInitiationRoom() {
    const bool hasMale = !OwnedGen0Sh(true).empty(), hasFemale = !OwnedGen0Sh(false).empty();
    breedingNewTabHolder->SetActive(hasMale && hasFemale);
    breedingsNoSuperheroPanel->SetActive(!hasMale || !hasFemale);
    breedingNoSuperheroText->SetText(hasMale     ? "No Female Superhero in your account"
                                     : hasFemale ? "No Male Superhero in your account"
                                                 : "No Superhero in your account");
    ChangeBreedingProcessScreens(INTRODUCTION);
}

// --- The screens -----------------------------------------------------------------------------------------------------

void ShBreedingWizard::ChangeBreedingProcessScreens(int screenIndex) {
    shBreedingProcessScreenIndex = screenIndex;
    for (int screen = INTRODUCTION; screen <= CONFIRMATION; ++screen) {
        breedingProcessScreens.at(size_t(screen))->SetActive(screen == screenIndex);
    }
    if (screenIndex == PAIR) {
        Father().Offer(IdsOf(OwnedGen0Sh(true)), "Select Male");
        Mother().Offer(IdsOf(OwnedGen0Sh(false)), "Select Female");
    }
    if (screenIndex == GENERATION) gen1AButton->group->SetAllOff();
    if (screenIndex == CONFIRMATION) ShowConfirmation();
    shBreedingProcessContinueButton->object().SetActive(screenIndex != INTRODUCTION);
    shBreedingProcessGoBackButton->object().SetActive(screenIndex != INTRODUCTION);
    shBreedingProcessContinueButton->SetCaption(screenIndex == CONFIRMATION ? "Start Breeding" : "Continue");
    shBreedingProcessContinueButton->isFinal = screenIndex == CONFIRMATION;  // the other screens only lead there
    shBreedingProcessContinueButton->MarkUnread();
    ShowBubble();
}

Task<> ShBreedingWizard::Continue() {
    const bool hasPair = !selectedMaleShForBreeding.empty() && !selectedFemaleShForBreeding.empty();
    if (shBreedingProcessScreenIndex == CONFIRMATION) co_return co_await RequestToStartNewBreeding();
    if (shBreedingProcessScreenIndex == PAIR && !hasPair)
        co_return PopupPanel::ShowToast("Please select both  male and female superhero");
    if (shBreedingProcessScreenIndex == GENERATION && !gen1AButton->group->IsAnyOn())
        co_return PopupPanel::ShowToast("Please select the type of superhero");
    ChangeBreedingProcessScreens(shBreedingProcessScreenIndex + 1);
}

void ShBreedingWizard::Choose(const ParentChoice& parent) {
    parent.Choose();
    ShowBubble();
}

/// Shows what the player still has to choose on this screen, if anything.
void ShBreedingWizard::ShowBubble() {
    std::string text;
    if (shBreedingProcessScreenIndex == GENERATION) text = "Select THE TYPE  OF SUPERHERO TO BREED";
    if (shBreedingProcessScreenIndex == PAIR && selectedFemaleShForBreeding.empty()) text = "Select a Female superhero";
    if (shBreedingProcessScreenIndex == PAIR && selectedMaleShForBreeding.empty()) text = "Select a Male superhero";
    shBreedingActionBubble->SetActive(!text.empty());
    shBreedingActionBubbleText->SetText(text);
}

void ShBreedingWizard::ShowConfirmation() {
    const bool isFirst = gen1AButton->IsOn();
    ShowHero(selectedMaleShForBreeding, confirmationScreenMaleShImage);
    ShowHero(selectedFemaleShForBreeding, confirmationScreenFemaleShImage);
    confirmationScreenMaleShText->SetText(HeroName(selectedMaleShForBreeding));
    confirmationScreenFemaleShText->SetText(HeroName(selectedFemaleShForBreeding));
    selectedGenerationText->SetText(isFirst ? "GEN 1 A" : "GEN 1 B");
    selectedNoOfDaysText->SetText(isFirst ? "72 days" : "28 days");
}

/// Starts the breeding. Reports the success in a panel of its own, or in a toast if the player has left meanwhile.
Task<> ShBreedingWizard::RequestToStartNewBreeding() {
    const Cover cover(loaderUi);
    const Response reply = co_await ShHouseManager::instance()->RequestToStartNewBreeding(
        selectedMaleShForBreeding, selectedFemaleShForBreeding,
        gen1AButton->IsOn() ? ShHouseManager::GEN_1A_TYPE : ShHouseManager::GEN_1B_TYPE,
        ShBreedingChamber::instance()->requiredBreedFeedAmount);
    const bool isThere = HasObject() && ShHousePanel::instance()->isOpened;
    if (reply.MayBeDone() && isThere) ShBreedingList::instance()->ShowBreedingActiveTab();
    if (!reply.success) co_return;
    if (!isThere) co_return PopupPanel::ShowToast("New Breeding Started.", PopupMessageType::SUCCESS);
    breedingSuccessMsgText->SetText(
        fmt::format("Your {} & {} have now started breeding! Remember to feed them daily to continue the breeding "
                    "process.",
                    HeroName(selectedMaleShForBreeding), HeroName(selectedFemaleShForBreeding)));
    breedingStartedPanel->Open();
}

}  // namespace harvale
