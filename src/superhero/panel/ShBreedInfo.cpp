#include "superhero/panel/ShBreedInfo.h"

#include <fmt/format.h>

#include "engine/text/DateTime.h"
#include "engine/text/Numbers.h"
#include "superhero/house/ShHouseManager.h"
#include "superhero/panel/BreedingView.h"
#include "superhero/panel/ShBreedingTab.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShBreedInfo, Component, breedInfoMaleShImg, breedInfoFemaleShImg, breedInfoEggImg,
                         breedInfoBabyShImg, breedInfoBabyShNameTxt, breedInfoPairTxt, breedFeedRequiredHolder,
                         breedFeedReqTxt, breedFeedConsumedTxt, breedStartDateTxt, breedDaysLeftTxt, breedInfoFeedBtn,
                         breedInfoHatchBtn, breedInfoHistoryBtn)

void ShBreedInfo::OnCreate() {
    breedInfoFeedBtn->onClick.Add([this] { return ShBreedingTab::instance()->GiveBreedFeed(breeding.id); });
    breedInfoHatchBtn->onClick.Add([this] { return ShBreedingTab::instance()->HatchEgg(breeding.id); });
    breedInfoHistoryBtn->onClick.Add([this] { return ShBreedingTab::instance()->OpenBreedHistoryPanel(breeding.id); });
}

void ShBreedInfo::Init(const Breedings& shown) {
    breeding = shown;
    ShowPair(breeding, {breedInfoMaleShImg, breedInfoFemaleShImg, breedInfoEggImg, breedInfoBabyShImg});
    breedInfoBabyShNameTxt->SetText(BabyText(breeding));
    breedInfoPairTxt->SetText(PairText(breeding));
    ShowFacts();
    ShowButtons();
}

void ShBreedInfo::ShowFacts() {
    const int daysFed = breeding.totalDays - breeding.daysLeft;
    breedFeedRequiredHolder->SetActive(breeding.babyAsset.empty());
    breedFeedReqTxt->SetText(NumberText(breeding.feed) + " SBF/ Daily");
    breedFeedConsumedTxt->SetText(NumberText(breeding.feed * daysFed) + " SBF");
    breedStartDateTxt->SetText(DateTime::ParseExact(breeding.startedAt).value_or(DateTime()).Text("dd-MMM-yy"));
    breedDaysLeftTxt->SetText(fmt::format("{} of {}", breeding.daysLeft, breeding.totalDays));
    breedInfoHistoryBtn->SetInteractable(daysFed != 0);
}

void ShBreedInfo::ShowButtons() {
    breedInfoFeedBtn->object().SetActive(StateOf(breeding) == BreedingState::Running);
    breedInfoFeedBtn->SetInteractable(ShHouseManager::instance()->CanBeFedToday(breeding));
    breedInfoHatchBtn->object().SetActive(StateOf(breeding) == BreedingState::Ready);
}

}  // namespace harvale
