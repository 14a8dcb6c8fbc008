#include "superhero/older/ShHousePanel.h"

#include <fmt/format.h>

#include "core/PopupPanel.h"
#include "core/WebView.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/constants/FeatureIdConst.h"
#include "core/ports/LaunchFacts.h"
#include "engine/text/Numbers.h"
#include "hud/PanelButton.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/MyFundsData.h"
#include "superhero/house/ShHouse.h"
#include "superhero/older/ShBreedingList.h"
#include "superhero/older/ShHeroList.h"
#include "superhero/older/ShHousePowers.h"
#include "superhero/older/ShRoomStrip.h"
#include "superhero/older/ShTermsList.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShHousePanel, Panel, houseCount, houseUpgradeMsg, portfolioValueText, houseCountBtn,
                         houseLevelBtn, houseCountToolTip, houseLevelToolTip, houseInfoPanel, houseInfoOpenButton,
                         houseInfoPanelDeployButton, houseInfoPanelKnowMoreButton, shPowerKnowMoreButton,
                         houseInfoPanelLevelCount, houseInfoPanelDeployedCount, houseInfoPanelRoomCount,
                         limitReachedLabel, powerBtn, superheroBtn, babiesBtn, termsBtn, shRoomsHolder,
                         breedingSideHolder)

std::string HouseUpgradeText(int level, int maxLevel, int missingHouses) {
    if (level >= maxLevel) return "* You have reached max house level";
    return fmt::format("* Place {} more {} to upgrade to level {}", missingHouses,
                       missingHouses > 1 ? "houses" : "house", level + 1);
}

bool ShHousePanel::OnOpening() {
    return ShHouse::exists();
}

void ShHousePanel::OnStart() {
    for (const Ref<Toggle>& tab : {powerBtn, superheroBtn, babiesBtn, termsBtn}) {
        tab->onChanged.Add([this, tab](bool isOn) {
            if (isOn) OnTabChanged(tab);
        });
    }
    houseCountBtn->onClick.Add([this] { StartRoutine(ShowToolTip(houseCountToolTip)); });
    houseLevelBtn->onClick.Add([this] { StartRoutine(ShowToolTip(houseLevelToolTip)); });
    houseInfoOpenButton->onClick.Add([this] { houseInfoPanel->Open(); });
    houseInfoPanelDeployButton->onClick.Add([this] { DeployHouse(); });
    for (const Ref<Button>& knowMore : {houseInfoPanelKnowMoreButton, shPowerKnowMoreButton}) {
        knowMore->onClick.Add([this] { OpenShPowerBlog(); });
    }
    Listen(*ShHouse::onRoomsChanged, [this] {
        if (isOpened) ShowHouse();
    });
    Listen(*MyFundsData::UpdatePortfolioValue, [this](double value) {
        if (isOpened) ShowPortfolio(value);
    });
}

void ShHousePanel::OnOpened() {
    ShowHouse();
    ShowPortfolio(MyFundsData::exists() ? MyFundsData::instance()->GetPortfolio() : 0);
    ShRoomStrip::instance()->InitShRooms(true);
    powerBtn->SetWithoutEvent(true);
    OnTabChanged(powerBtn);
}

void ShHousePanel::OnClosing() {
    houseInfoPanel->Close();
    ShRoomStrip::instance()->Forget();
    SetTabsInteractable(true);
}

// --- The house -------------------------------------------------------------------------------------------------------

void ShHousePanel::ShowHouse() {
    const Ref<ShHouse> house = ShHouse::instance();
    const std::string level = std::to_string(house->houseLevel), houses = std::to_string(house->housesCount);
    houseCount->SetText(level);
    houseLevelToolTip->GetComponentInChildren<Text>(true)->SetText("You are on a level " + level + " house");
    houseCountToolTip->GetComponentInChildren<Text>(true)->SetText("Number of houses deployed : " + houses);
    houseUpgradeMsg->SetText(
        HouseUpgradeText(house->houseLevel, house->superHeroConfig.maxLevel, house->RequiredHousesToUpgrade()));
    houseInfoPanelLevelCount->SetText(level);
    houseInfoPanelDeployedCount->SetText(houses);
    houseInfoPanelRoomCount->SetText(std::to_string(house->roomsCount));
    const bool hasLimit = house->housesCount >= ShHouse::maximumHouseDeployedLimit;
    houseInfoPanelDeployButton->SetInteractable(!hasLimit);
    limitReachedLabel->SetActive(hasLimit);
}

void ShHousePanel::ShowPortfolio(double value) {
    portfolioValueText->SetText(NumberText(value) + " USDT");
}

void ShHousePanel::DeployHouse() {
    if (AllAssetsData::instance()->GetAvailableBal(AssetIds::HOUSE) > 0) return ShHouse::instance()->PlaceHouse();
    PopupPanel::ShowToast("You dont have enough houses available to deploy");
}

Routine ShHousePanel::ShowToolTip(Ref<GameObject> toolTip) {
    constexpr double defaultToolTipTime = 2;  // seconds
    toolTip->SetActive(true);
    co_await Seconds(defaultToolTipTime);
    toolTip->SetActive(false);
}

void ShHousePanel::OpenShPowerBlog() {
    if (WebView::exists()) WebView::instance()->OpenWebView("Superhero Powers", launchFacts->Page("shTerms"));
}

void ShHousePanel::GoToAssetMining() {
    Close();
    PanelRegistry::OpenByCode(BillboardPanelCodeConst::ASSET_MINING);
}

// --- Tabs ------------------------------------------------------------------------------------------------------------

void ShHousePanel::OnTabChanged(const Ref<Toggle>& button) {
    if (button == babiesBtn && !MayUseFeature(FeatureIdConst::FEATURE_SH_BREEDING))
        return shownTab->SetWithoutEvent(true);
    shownTab = button;
    ShHeroList::instance()->AskForChoice(false);
    if (button == powerBtn) ShHousePowers::instance()->PowerPanelEnable();
    if (button == superheroBtn) ShHeroList::instance()->ShPanelEnable();
    if (button == babiesBtn) ShBreedingList::instance()->BreedingPanelEnable();
    if (button == termsBtn) ShTermsList::instance()->ShowTerms();
    shRoomsHolder->SetActive(button != babiesBtn);
    breedingSideHolder->SetActive(button == babiesBtn);
}

void ShHousePanel::SetTabsInteractable(bool canBeTapped) {
    for (const Ref<Toggle>& tab : {powerBtn, superheroBtn, babiesBtn, termsBtn}) {
        tab->SetInteractable(canBeTapped || tab == shownTab);
    }
}

void ShHousePanel::OpenShTabAndShowAddableSh(bool isMale) {
    superheroBtn->Set(true);
    ShHeroList::instance()->ShowAddableSh(isMale);
    shRoomsHolder->SetActive(false);
    SetTabsInteractable(false);
}

void ShHousePanel::CloseShTabAndGoBack() {
    SetTabsInteractable(true);
    powerBtn->Set(true);
}

}  // namespace harvale
