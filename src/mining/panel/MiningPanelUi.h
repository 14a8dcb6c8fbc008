#pragma once
/// The mining panel. What the farm makes becomes HVX, assets are mined, and everything that runs shows how far it is:
///
///     PanelRegistry::OpenByCode(BillboardPanelCodeConst::ASSET_MINING);
///
/// Its requests are the `MiningManager`'s. It keeps tabs, filter and search; its pages, their panes and the popups are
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
    /// As the tabs stand from left to right.
    enum class Tab { HVX, ASSETS, ACTIVE, MYSTERY_BOX };
    /// What the cards can be narrowed down to; the pills stand in this order.
    enum class FilterType { NONE, EXTRACT, GOOD, ASSET, PRO_ASSET, SH, BIOME, SEEDS };

    // --- Ways in: also from one page to another while it is open ---

    void OpenHvxMining() { OpenAt(Tab::HVX); }
    void OpenAssetMining() { OpenAt(Tab::ASSETS); }
    void OpenSeedMining() { OpenAt(Tab::ASSETS, FilterType::SEEDS); }
    void OpenBiomeMining() { OpenAt(Tab::ASSETS, FilterType::BIOME); }
    void OpenActiveMining() { OpenAt(Tab::ACTIVE); }
    void OpenMysteryBoxes() { OpenAt(Tab::MYSTERY_BOX); }
    /// With the asset chosen, if it can be mined.
    void OpenFromInfoPanel(const std::string& assetId);

    /// The running HVX minings have been asked for: whether there are any, how many, and "HVX".
    static inline ProcessValue<Event<bool, int, const std::string&>> OnActiveMiningHVXStatus;

    /// Lies over the panel while a game is about to begin.
    Needed<GameObject> loadingPanel;

    // --- The panes beside the cards ---

    void ShowHvxMineUi(Ref<HvxMineCard> card) { hvxMineables->selectedAssetToMineHvxPanel->Show(*card); }
    void ShowAssetMineUi(Ref<AssetMineCard> card) { assetMineables->selectedAssetToMinePanel->Show(*card); }
    /// Difficulty and prices come anew. What has been chosen stays.
    void AskForCosts();
    /// The mining of that card has started: on to the running ones, unless the player has gone on to something else.
    void LeavePane(Ref<Component> card);

    // --- Running minings ---

    void RemoveCollectedMineCard(Ref<ActiveMineCard> card);
    /// As far as the server has been asked.
    bool IsHvxMiningRunning() const;

    // --- What is asked in front of the panel ---

    void ShowPlayMineUi();
    void ShowHireMineUi();

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;
    void OnOpened() override;
    void OnClosed() override;
    void OnGone() override;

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

    // From the server's list of features, when the farm begins
    bool hvxMiningV1Enabled = false, hvxMiningV2Enabled = false;
    bool shMiningEnabled = false, assetMiningEnabled = false;

    std::vector<Ref<Toggle>> tabButtons;        // one for each `Tab`
    std::vector<Ref<GameObject>> tabViews;      // what they show
    std::vector<Ref<GameObject>> titleHolders;  // what stands above the cards; none for the mystery boxes
    Tab tab = Tab::HVX;
    Needed<GameObject> miningMaintenanceHolder;

    // The pages
    Needed<HvxMineables> hvxMineables;
    Needed<AssetMineables> assetMineables;
    Needed<RunningMinings> activeMiningView;
    Needed<StagePopups> stagePopups;  // in front of the last one

    // Filter and search, which take the place of the titles
    Needed<GameObject> filterOptionsHolder, titles, filterView, searchView;
    Needed<Toggle> filterBtn, searchBtn;
    std::vector<Ref<Toggle>> filterBtns;  // one for each `FilterType` after `NONE`
    Needed<InputField> searchField;
    Needed<Button> searchClearBtn;
    std::vector<Ref<GameObject>> noSearchFoundMsgs;  // one on each page that can be searched
    FilterType filterType = FilterType::NONE;
    std::string searchKeyword;  // in small letters
};
HARVALE_ENUM(MiningPanelUi::Tab, HVX, ASSETS, ACTIVE, MYSTERY_BOX)

}  // namespace harvale
