#pragma once
/// The barn: cards for all that the player owns, in tabs, and a pane that tells about the chosen one.
///
///     PanelRegistry::Open(PanelNames::BARN);
///
/// Opens only on the player's own farm, and on Rose's in the tutorial.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "economy/barn/AnimalShedsTab.h"
#include "economy/barn/NeedsCareTab.h"
#include "engine/scene/Singletons.h"
#include "session/AssetDetails.h"
#include "session/Shared.h"

namespace harvale {

class InventoryPanelUi : public SingletonMono<InventoryPanelUi, Panel> {
    HARVALE_COMPONENT(InventoryPanelUi)
public:
    /// The tabs from left to right.
    enum class InventoryTab { ALL, ESSENTIALS, FARMING, NEEDS_CARE, ANIMAL_SHEDS, OTHERS };

    /// Opens the barn at the tab that holds this asset.
    void OpenNear(const std::string& assetId);
    /// Chooses the asset's card in the open tab. Does nothing if the tab has no such card.
    void Choose(const std::string& assetId);
    /// Opens the barn at the animals of this shed.
    void OpenShed(int shedId);
    void SwitchTab(InventoryTab tab);

protected:
    void OnStart() override;
    /// Keeps the barn closed while the player visits another farm.
    bool OnOpening() override;
    void OnOpened() override;
    void OnClosing() override;
    void OnSecond() override;
    void OnPause(bool isPaused) override;
    RegisteredPanel Registration() override;

private:
    using Assets = std::vector<Shared<AssetDetails>>;

    void OpenOn(InventoryTab tab);
    void ShowTab(InventoryTab tab);
    void LoadTab();
    void OpenNeedsCareTab();
    void LoadAssetCards(const Assets& assets);
    void ShowChosen(size_t place);
    Assets AssetsOfTab();
    void UpdateAllAssetsTabDashBoard();
    void GotoShopPanel();
    void InventoryOnboardingOverRideSorting(int step);
    void LeaveForSheds();

    std::vector<Ref<Toggle>> tabBtns;  // one for each `InventoryTab`
    Needed<CardList> cards;
    Needed<AnimalShedsTab> animalShedsTab;
    Needed<NeedsCareTab> needsCareTab;
    Needed<Text> needsCareCountTxt;
    Needed<GameObject> needsCareBadge;
    Needed<GameObject> selectedAssetsView;
    Needed<GameObject> allAssetsDashboard;
    Needed<Text> totalUnitsTxt, risingUnitsTxt;
    Needed<GameObject> noAssetContent;
    Needed<Text> noAssetLabel;
    Needed<Button> visitShopButton;

    InventoryTab inventoryTab = InventoryTab::ALL;
    bool isLedToTab = false;                   // true while a caller opens a certain tab
    std::vector<std::string> listedAssets[6];  // ids by tab; cards stay until the player leaves the farm
};
HARVALE_ENUM(InventoryPanelUi::InventoryTab, ALL, ESSENTIALS, FARMING, NEEDS_CARE, ANIMAL_SHEDS, OTHERS)

}  // namespace harvale
