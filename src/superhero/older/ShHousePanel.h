#pragma once
/// The older panel of the superhero house, which only the older farm has: powers, superheroes, babies and the terms.
///
///     PanelRegistry::Open("ShHousePanel");
///
/// It works on the same house and the same breedings as `ShHouseUi`. On the same object stand `ShHousePowers`,
/// `ShRoomStrip`, `ShHeroList`, `ShBreedingList`, `ShBreedingChamber`, `ShBreedingWizard` and `ShTermsList`: each looks
/// after its part of the panel.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"

namespace harvale {

class ShHousePanel : public SingletonMono<ShHousePanel, Panel> {
    HARVALE_COMPONENT(ShHousePanel)
public:
    /// Lets the player choose who moves into a room. Until he has chosen or goes back, the other tabs are locked.
    void OpenShTabAndShowAddableSh(bool isMale);
    void CloseShTabAndGoBack();

    /// Opens the mining panel, where the player can get superheroes.
    void GoToAssetMining();

protected:
    bool OnOpening() override;
    void OnStart() override;
    void OnOpened() override;
    void OnClosing() override;

private:
    void ShowHouse();
    void ShowPortfolio(double value);
    void DeployHouse();
    void OpenShPowerBlog();
    Routine ShowToolTip(Ref<GameObject> toolTip);

    void OnTabChanged(const Ref<Toggle>& button);
    void SetTabsInteractable(bool canBeTapped);

    Needed<Text> houseCount, houseUpgradeMsg, portfolioValueText;
    Needed<Button> houseCountBtn, houseLevelBtn;
    Needed<GameObject> houseCountToolTip, houseLevelToolTip;

    Needed<Panel> houseInfoPanel;
    Needed<Button> houseInfoOpenButton, houseInfoPanelDeployButton, houseInfoPanelKnowMoreButton, shPowerKnowMoreButton;
    Needed<Text> houseInfoPanelLevelCount, houseInfoPanelDeployedCount, houseInfoPanelRoomCount;
    Needed<GameObject> limitReachedLabel;

    Needed<Toggle> powerBtn, superheroBtn, babiesBtn, termsBtn;
    Ref<Toggle> shownTab;
    Needed<GameObject> shRoomsHolder, breedingSideHolder;
};

/// Tells how many more houses the next level takes, or that there is no higher level.
std::string HouseUpgradeText(int level, int maxLevel, int missingHouses);

}  // namespace harvale
