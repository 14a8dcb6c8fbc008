#include "superhero/panel/NewBreeding.h"

#include "core/Cover.h"
#include "core/PopupPanel.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"
#include "superhero/house/ShHouseManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(NewBreeding, Component, breedSelectionPanel, breedSelectionPanelHolder,
                         breedGenSelectionPanelHolder, breedSelectionEmptyHolder, bsMaleShDropdown, bsFemaleShDropdown,
                         bsMaleShImg, bsFemaleShImg, bsNextBtn, bsBackBtn, bsStartBtn, bsGen1aFeedTxt, bsGen1bFeedTxt,
                         bsGen1aToggle, bsGen1bToggle, loaderUi, breedSelectMaleId, breedSelectFemaleId)

namespace {

std::vector<std::string> Owned(const std::vector<ShHouseManager::ShData>& heroes) {
    std::vector<std::string> owned;
    for (const ShHouseManager::ShData& hero : heroes) {
        if (Truncate(AllAssetsData::instance()->GetAvailableBal(hero.shId)) > 0) owned.push_back(hero.shId);
    }
    return owned;
}

bool HasPair() {
    const Ref<ShHouseManager> heroes = ShHouseManager::instance();
    return !Owned(heroes->GetGen0MaleShList()).empty() && !Owned(heroes->GetGen0FemaleShList()).empty();
}

}  // namespace

void NewBreeding::OnStart() {
    bsMaleShDropdown->onChanged.Add([this](int) { Choose(Father()); });
    bsFemaleShDropdown->onChanged.Add([this](int) { Choose(Mother()); });
    bsNextBtn->onClick.Add([this] { return OpenGenSelectionPanel(); });
    bsBackBtn->onClick.Add([this] { GoBack(); });
    bsStartBtn->onClick.Add([this] { return AddNewBreeding(); });
}

void NewBreeding::OpenBreedSelectionPanel() {
    breedSelectionPanel->SetActive(true);
    const Ref<ShHouseManager> heroes = ShHouseManager::instance();
    Father().Offer(Owned(heroes->GetGen0MaleShList()), "Select option");
    Mother().Offer(Owned(heroes->GetGen0FemaleShList()), "Select option");
    bsNextBtn->SetInteractable(false);
    BackToBreedSelectionPanel();
    const bool hasPair = HasPair();
    breedSelectionPanelHolder->SetActive(hasPair);
    breedSelectionEmptyHolder->SetActive(!hasPair);
}

/// Offers the choice as soon as the player has a man and a woman: he may get one while the panel is open.
void NewBreeding::OnSecond() {
    if (breedSelectionEmptyHolder->IsActive() && HasPair()) OpenBreedSelectionPanel();
}

void NewBreeding::Close() {
    breedSelectionPanel->SetActive(false);
}

// --- The pair --------------------------------------------------------------------------------------------------------

void NewBreeding::Choose(const ParentChoice& parent) {
    parent.Choose();
    bsNextBtn->SetInteractable(!breedSelectMaleId.empty() && !breedSelectFemaleId.empty());
}

void NewBreeding::BackToBreedSelectionPanel() {
    breedSelectionPanelHolder->SetActive(true);
    breedGenSelectionPanelHolder->SetActive(false);
}

void NewBreeding::GoBack() {
    breedGenSelectionPanelHolder->IsActiveSelf() ? BackToBreedSelectionPanel() : Close();
}

// --- The generation --------------------------------------------------------------------------------------------------

/// Loads the daily feed first: the player has to see it before he chooses the generation.
Task<> NewBreeding::OpenGenSelectionPanel() {
    const Cover cover(loaderUi);
    const bool isFeedKnown = co_await ShHouseManager::instance()->EnsureBreedFeedLoaded();
    if (!isFeedKnown || !HasObject()) co_return;
    const auto feedText = [](const char* type) {
        return NumberText(ShHouseManager::instance()->GetRequiredFeed(type)) + " SBF/ Day";
    };
    breedSelectionPanelHolder->SetActive(false);
    breedGenSelectionPanelHolder->SetActive(true);
    bsGen1aFeedTxt->SetText(feedText(ShHouseManager::GEN_1A_TYPE));
    bsGen1bFeedTxt->SetText(feedText(ShHouseManager::GEN_1B_TYPE));
}

Task<> NewBreeding::AddNewBreeding() {
    const Cover cover(loaderUi);
    const Response reply = co_await ShHouseManager::instance()->RequestToStartNewBreeding(
        breedSelectMaleId, breedSelectFemaleId,
        bsGen1aToggle->IsOn() ? ShHouseManager::GEN_1A_TYPE : ShHouseManager::GEN_1B_TYPE);
    if (reply.success) PopupPanel::ShowToast("New Breeding Started.", PopupMessageType::SUCCESS);
    if (reply.MayBeDone() && HasObject()) Close();
}

}  // namespace harvale
