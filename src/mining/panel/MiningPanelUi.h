#pragma once
/// The mining panel, with pages to create HVX, to mine assets, for running minings and for mystery boxes:
///
///     PanelRegistry::OpenByCode(BillboardPanelCodeConst::ASSET_MINING);
///
/// This class handles tabs, filter and search. `MiningManager` sends the requests; pages, panes and popups are
/// components of their own.

#include "core/Panel.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "mining/panel/AssetMineables.h"
#include "mining/panel/HvxMineables.h"
#include "mining/panel/RunningMinings.h"
#include "mining/panel/StagePopups.h"

namespace harvale {

class MiningPanelUi : public SingletonMono<MiningPanelUi, Panel> {
    HARVALE_COMPONENT(MiningPanelUi)
public:
    /// The tabs from left to right.
    enum class Tab { HVX, ASSETS, ACTIVE, MYSTERY_BOX };
    /// Kinds by which the cards can be filtered, in the order of the filter buttons.
    enum class FilterType { NONE, EXTRACT, GOOD, ASSET, PRO_ASSET, SH, BIOME, SEEDS };

    // --- Ways in: also from one page to another while it is open ---

    void OpenHvxMining() { OpenAt(Tab::HVX); }
    void OpenAssetMining() { OpenAt(Tab::ASSETS); }
    void OpenSeedMining() { OpenAt(Tab::ASSETS, FilterType::SEEDS); }
    void OpenBiomeMining() { OpenAt(Tab::ASSETS, FilterType::BIOME); }
    void OpenActiveMining() { OpenAt(Tab::ACTIVE); }
    void OpenMysteryBoxes() { OpenAt(Tab::MYSTERY_BOX); }
    /// Opens the page of assets, and selects this asset if it can be mined.
    void OpenFromInfoPanel(const std::string& assetId);

    /// Raised after each load or change of the HVX minings, with: whether any are running, how many, and "HVX".
    static inline ProcessValue<Event<bool, int, const std::string&>> OnActiveMiningHVXStatus;

    /// Covers the panel while a game is about to begin.
    Needed<GameObject> loadingPanel;

    // --- The panes beside the cards ---

    void ShowHvxMineUi(Ref<HvxMineCard> card) { hvxMineables->selectedAssetToMineHvxPanel->Show(*card); }
    void ShowAssetMineUi(Ref<AssetMineCard> card) { assetMineables->selectedAssetToMinePanel->Show(*card); }
    /// Reloads difficulty and prices. The chosen card stays chosen.
    void AskForCosts();
    /// After that card's mining has started: shows the running minings, unless the player has left the card's pane.
    void LeavePane(Ref<Component> card);

    // --- Running minings ---

    void RemoveCollectedMineCard(Ref<ActiveMineCard> card);
    /// Also true while finished HVX waits to be collected.
    bool IsHvxMiningRunning() const;

    // --- What is asked in front of the panel ---

    void ShowPlayMineUi();
    void ShowHireMineUi();

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;
    void OnOpened() override;
    void OnClosing() override;
    void OnHidden() override;

private:
    void ReadFeatures();
    void OpenAt(Tab tab, FilterType filter = FilterType::NONE);
    void SwitchTab(Tab next);
    bool IsPaused(Tab of) const;
    void ClosePanes();
    Routine OpenTour();

    // Filters.cpp
    void BindFilters();
    void ResetFilters();
    void UpdateFilterOptions();
    void ShowFilterRow();
    void UpdateFilter();
    template <class Card>
    size_t FilterCards(const std::vector<Ref<Card>>& cards) const;

    void FollowMinings(ActiveAssetMiningData::ListOf list);

    // Read from the server's list of features when the farm's scene begins
    bool hvxMiningV1Enabled = false, hvxMiningV2Enabled = false;
    bool shMiningEnabled = false, assetMiningEnabled = false;

    std::vector<Ref<Toggle>> tabButtons;        // one for each `Tab`
    std::vector<Ref<GameObject>> tabViews;      // the page for each tab
    std::vector<Ref<GameObject>> titleHolders;  // titles above the cards; none for the mystery boxes
    Tab tab = Tab::HVX;
    Needed<GameObject> miningMaintenanceHolder;

    // The pages
    Needed<HvxMineables> hvxMineables;
    Needed<AssetMineables> assetMineables;
    Needed<RunningMinings> activeMiningView;
    Needed<StagePopups> stagePopups;  // in front of the running minings

    // Filter and search, which take the place of the titles
    Needed<GameObject> filterOptionsHolder, titles, filterView, searchView;
    Needed<Toggle> filterBtn, searchBtn;
    std::vector<Ref<Toggle>> filterBtns;  // one for each `FilterType` after `NONE`
    Needed<InputField> searchField;
    Needed<Button> searchClearBtn;
    std::vector<Ref<GameObject>> noSearchFoundMsgs;  // one on each page that can be searched
    FilterType filterType = FilterType::NONE;
    std::string searchKeyword;  // in lower case
};
HARVALE_ENUM(MiningPanelUi::Tab, HVX, ASSETS, ACTIVE, MYSTERY_BOX)

}  // namespace harvale
