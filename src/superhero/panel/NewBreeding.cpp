#include "superhero/panel/NewBreeding.h"

#include "core/ImageLoadHelper.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/panel/Loader.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(NewBreeding, Component, breedSelectionPanel, breedSelectionPanelHolder, breedGenSelectionPanelHolder,
                         breedSelectionEmptyHolder, bsMaleShDropdown, bsFemaleShDropdown, bsMaleShImg, bsFemaleShImg,
                         bsNextBtn, bsBackBtn, bsStartBtn, bsGen1aFeedTxt, bsGen1bFeedTxt, bsGen1aToggle, bsGen1bToggle,
                         loaderUi, breedSelectMaleId, breedSelectFemaleId)

void NewBreeding::OnStart() {
    bsMaleShDropdown->onChanged.Add([this](int) { Choose(Father()); });
    bsFemaleShDropdown->onChanged.Add([this](int) { Choose(Mother()); });
    bsNextBtn->onClick.Add([this] { OpenGenSelectionPanel(); });
    bsBackBtn->onClick.Add([this] { GoBack(); });
    bsStartBtn->onClick.Add([this] { Run(AddNewBreeding()); });
}

void NewBreeding::OpenBreedSelectionPanel() {
    breedSelectionPanel->SetActive(true);
    Offer(Father(), true);
    Offer(Mother(), false);
    BackToBreedSelectionPanel();
    const bool hasPair = !avblMaleSh.empty() && !avblFemaleSh.empty();
    breedSelectionPanelHolder->SetActive(hasPair);
    breedSelectionEmptyHolder->SetActive(!hasPair);
}

void NewBreeding::Close() {
    breedSelectionPanel->SetActive(false);
}

// --- The pair --------------------------------------------------------------------------------------------------------

void NewBreeding::Offer(Parent parent, bool isMale) {
    const Ref<ShHouseManager> heroes = ShHouseManager::instance();
    std::vector<std::string> names{"Select option"};
    parent.heroes.clear();
    for (const auto& hero : isMale ? heroes->GetGen0MaleShList() : heroes->GetGen0FemaleShList()) {
        const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(hero.shId);
        if (!asset || WholePart(asset->availableBalance) < 1) continue;
        parent.heroes.push_back(hero.shId);
        names.push_back(asset->name);
    }
    parent.dropdown->SetOptions(names);
    Choose(parent);
}

void NewBreeding::Choose(Parent parent) {
    const int place = parent.dropdown->Value();
    parent.chosen = place > 0 ? parent.heroes.at(size_t(place) - 1) : "";
    const auto hero = place > 0 ? AllAssetsData::instance()->GetAssetDetails(parent.chosen) : nullptr;
    parent.image->object().SetActive(bool(hero));
    if (hero) ImageLoadHelper::LoadImage(hero->image, parent.image, 0, true);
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

void NewBreeding::OpenGenSelectionPanel() {
    const auto feedText = [](const char* type) {
        return NumberText(ShHouseManager::instance()->GetRequiredFeed(type)) + " SBF/ Day";
    };
    breedSelectionPanelHolder->SetActive(false);
    breedGenSelectionPanelHolder->SetActive(true);
    bsGen1aFeedTxt->SetText(feedText(ShHouseManager::GEN_1A_TYPE));
    bsGen1bFeedTxt->SetText(feedText(ShHouseManager::GEN_1B_TYPE));
}

Task<> NewBreeding::AddNewBreeding() {
    if (loaderUi->IsActiveSelf()) co_return;
    const Loader loader(loaderUi);
    const bool isStarted = co_await ShHouseManager::instance()->RequestToStartNewBreeding(
        breedSelectMaleId, breedSelectFemaleId,
        bsGen1aToggle->IsOn() ? ShHouseManager::GEN_1A_TYPE : ShHouseManager::GEN_1B_TYPE);
    if (isStarted && HasObject()) Close();
}

}  // namespace harvale
