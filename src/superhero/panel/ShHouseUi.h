#pragma once
/// The panel of the superhero house: all superheroes, the rooms, and the breedings, with the switch of their powers.
///
///     PanelRegistry::Open(PanelNames::SUPERHERO_HOUSE);
///
/// It shows what `ShHouse` and `ShHouseManager` know. `ShRoomsTab`, `ShBreedingTab` and `NewBreeding` stand on the same
/// object and look after their part of the panel.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "core/widgets/ToggleSwitch.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "superhero/panel/ShFilter.h"
#include "superhero/panel/ShPowerQuestion.h"

namespace harvale {

class ShHouseUi : public SingletonMono<ShHouseUi, Panel> {
    HARVALE_COMPONENT(ShHouseUi)
public:
    /// Shows whether the powers are on.
    void SetShPowerToggle();
    void CloseAllShowPanels();

protected:
    RegisteredPanel Registration() override;
    bool OnOpening() override;
    void OnStart() override;
    void OnOpened() override;
    void OnClosing() override;
    void OnHidden() override;
    void OnSecond() override;

private:
    void FillAddresses();
    void WireFilters();

    void LoadHouseData();
    void LoadAllShData();
    void OpenShPowerChangeConfirmation();

    void SwitchTab();
    void ResetFilters();
    void OfferGenerations(bool areOffered);
    void UpdateFilter();
    bool IsOnAllTab() const { return shAllBtn->IsOn(); }
    bool IsOnBreedingTab() const { return shBreedingBtn->IsOn(); }

    Needed<Text> houseLevelTxt, shLimitCountTxt, activeShCountTxt, ownedCountTxt;
    Needed<Button> houseLevelInfoBn, activeInfoBtn, breedingInfoBtn;
    Needed<ToggleSwitch> shPowerToggleBtn;
    Needed<ShPowerQuestion> powerOnConfirmation, powerOffConfirmation;
    Needed<Panel> levelInfoPanel, breedingInfoPanel, breedHistoryPanel;
    std::vector<Ref<Text>> textsAboutHouse, textsAboutPowers, textsAboutBreeding;  ///< {0} is a web page's address

    Needed<Toggle> shAllBtn, shActiveBtn, shBreedingBtn;
    Needed<CardList> shCards;
    Needed<GameObject> ownedPill, breedingPill, breedingSide;

    Needed<Toggle> filterBtn, searchBtn, gen0FilterBtn, gen1AFilterBtn, gen1BFilterBtn;
    Needed<InputField> searchField;
    Needed<Button> searchClearBtn;
    Needed<GameObject> noSearchFoundMsg;
    ShFilter filter;
};

}  // namespace harvale
