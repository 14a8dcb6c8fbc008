#pragma once
/// The mining panel. What the farm makes becomes HVX, assets are mined, and everything that runs shows how far it is:
///
///     PanelRegistry::OpenByCode(BillboardPanelCodeConst::ASSET_MINING);
///
/// Its requests are the `MiningManager`'s. MiningPanelUi.cpp has what its pages share; each page has a file of its own.

#include "core/Panel.h"
#include "core/widgets/Amount.h"
#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/Singletons.h"
#include "mining/ActiveAssetMiningData.h"
#include "mining/panel/ActiveMineCard.h"
#include "mining/panel/AssetMineCard.h"
#include "mining/panel/HvxMineCard.h"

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

    double difficulty = 0;        ///< of the network; 0 while it is not known
    int networkTimeRequired = 0;  ///< hours of a conversion at difficulty 1

    /// Lies over the panel while a game is about to begin.
    Needed<GameObject> loadingPanel;

    // --- HVX mining (HvxMining.cpp) ---

    static constexpr int MOST_AT_ONCE = 10000;
    void ShowHvxMineUi(Ref<HvxMineCard> card);
    void HideHvxMineUi();
    Needed<Button> samc_mineBtn;

    // --- Asset mining (AssetMining.cpp) ---

    void ShowAssetMineUi(Ref<AssetMineCard> card);
    void HideAssetMineUi();
    /// None for an asset that can't be mined.
    Ref<AssetMineCard> CardOf(const std::string& assetId) const;
    Needed<Button> sam_startMineBtn;

    /// The mining of that card has started: on to the running ones, unless the player has gone on to something else.
    void LeavePane(Ref<Component> card);

    // --- Running minings (ActiveMinings.cpp) ---

    void RemoveCollectedMineCard(Ref<ActiveMineCard> card);
    /// As far as the server has been asked.
    bool IsHvxMiningRunning() const;

    // What a stage asks for, in front of the panel (NextStage.cpp).
    void ShowPlayMineUi();
    Task<> ShowHireMineUi();

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void ReadFeatures();
    void OpenAt(Tab tab, FilterType filter = FilterType::NONE);
    void SwitchTab(Tab next);
    bool IsPaused(Tab of) const;
    Routine OpenTour();
    void FollowBalance(const std::string& assetId);
    void ShowMineables();
    Task<> RefreshData();
    /// Fills the card of each thing, and makes those that are missing. A card stays with its thing, so that a reply or
    /// a choice finds it again after any reload.
    template <class Card, class Things>
    void FillCards(std::vector<Ref<Card>>& cards, const Things& things, std::string_view file,
                   const Ref<GameObject>& holder);

    // Filters.cpp
    void BindFilters();
    void ResetFilters();
    void UpdateFilterOptions();
    void ShowFilterRow();
    void UpdateFilter();
    template <class Card>
    size_t FilterCards(const std::vector<Ref<Card>>& cards) const;

    // HvxMining.cpp
    void BindHvxMineUi();
    void SetupHvxMineables();
    void ShowHvxValue(const HvxMineCard& card);
    void UpdateReqGoodQty(int qty);
    void ShowYield(const HvxMineCard& card, int qty);
    bool ShowWhatIsThere(const HvxMineCard& card, int qty);
    void StartHvxMining();
    void ShowInfo(const std::string& title, const std::string& message);

    // AssetMining.cpp
    void BindAssetMineUi();
    void SetupProAssetMineables();
    void SetupAssetMineables();
    template <class Asset>
    void ShowAssetMineables(const std::vector<Asset>& assets);
    void ShowWhatIsMissing(const AssetMineCard& card);
    void ShowAssetInfo();

    // ActiveMinings.cpp
    Task<> LoadActiveMinings();
    void ShowActiveMinings(ActiveAssetMiningData::ListOf list);
    void ShowActiveCount();
    Routine MoveBars();

    // NextStage.cpp
    void BindStagePopups();
    void ShowMiner();
    void ShowHireOptions();
    Task<> Hire();

    // From the server's list of features, when the farm begins
    bool hvxMiningV1Enabled = false, hvxMiningV2Enabled = false;
    bool shMiningEnabled = false, assetMiningEnabled = false;

    std::vector<Ref<Toggle>> tabButtons;        // one for each `Tab`
    std::vector<Ref<GameObject>> tabViews;      // what they show
    std::vector<Ref<GameObject>> titleHolders;  // what stands above the cards; none for the mystery boxes
    Tab tab = Tab::HVX;
    Needed<GameObject> miningMaintenanceHolder;

    Needed<GameObject> hvxMiningCardsContentHolder, assetsMiningCardsContentHolder, activeMiningCardsContentHolder;
    std::vector<Ref<HvxMineCard>> hvxMineableList;
    std::vector<Ref<AssetMineCard>> assetMineableList;
    std::vector<Ref<ActiveMineCard>> activeMineableList;

    // Filter and search, which take the place of the titles
    Needed<GameObject> filterOptionsHolder, titles, filterView, searchView;
    Needed<Toggle> filterBtn, searchBtn;
    std::vector<Ref<Toggle>> filterBtns;  // one for each `FilterType` after `NONE`
    Needed<InputField> searchField;
    Needed<Button> searchClearBtn;
    Needed<GameObject> noSearchFoundMsg;
    FilterType filterType = FilterType::NONE;
    std::string searchKeyword;  // in small letters

    // The pane of the chosen extract or good
    Needed<GameObject> selectedAssetToMineHvxPanel;
    Needed<Button> samc_closeBtn, samc_infoBtn, samc_nd_infoBtn, samc_nt_infoBtn;
    Needed<Text> samc_ndTxt, samc_ntTxt;
    Needed<Image> samc_assetImg;
    Needed<Text> samc_assetNameTxt, samc_hvxValueTxt, samc_totalAssetValueTxt, samc_totalHvxTxt;
    Needed<GameObject> samc_qtyTxtObj, samc_question, samc_plusBtnHolder;  // for extracts only
    Needed<CardList> samc_requiredGoods;                                   // for goods only
    Needed<Amount> samc_qty;
    Needed<GameObject> enterQtyTooltip;
    Needed<Text> samc_mineBtnTxt, samc_mineEstTxt;
    Needed<GameObject> samc_mineEst, samc_insufficientWarningTxtObj;

    // The pane of the chosen asset
    Needed<GameObject> selectedAssetToMinePanel;
    Needed<Button> sam_closeBtn, sam_infoBtn, sam_buyHvxBtn, sam_buyEnergyBtn;
    Needed<Image> sam_assetImg;
    Needed<Text> sam_assetNameTxt, sam_energyValueTxt, sam_hvxValueTxt, sam_gamesTimeLabelTxt, sam_gamesTimeValueTxt;
    Needed<Text> sam_warningMsgTxt;

    Needed<Text> activeMiningsCountTxt;
    Needed<GameObject> activeMiningsBadge, activeMiningsEmptyMsg;
    Needed<RetryStrip> activeMiningsMissing;
    RoutineId barMovement;

    // Popups
    Needed<Panel> miningInfoPanel, playPanel, hirePanel;
    Needed<Text> info_titleTxt, info_messageTxt;
    Needed<Text> playMsgTxt;
    Needed<Button> playMineBtn, playDisableMineBtn, playHireBtn;
    Needed<Toggle> hireSingleGameBtn, hireMultiGameBtn, hirePrivateBtn;
    Needed<Text> hireSinglePriceTxt, hireMultiGameCountTxt, hireMultiPriceTxt;
    Needed<GameObject> hirePublicMsgObj;
    Needed<Button> hireMinersBtn;
    double singleJobFee = 0, multiJobFee = 0;
};
HARVALE_ENUM(MiningPanelUi::Tab, HVX, ASSETS, ACTIVE, MYSTERY_BOX)

template <class Card, class Things>
void MiningPanelUi::FillCards(std::vector<Ref<Card>>& cards, const Things& things, std::string_view file,
                              const Ref<GameObject>& holder) {
    for (const auto& thing : things) {
        auto card = std::ranges::find_if(cards, [&](const Ref<Card>& other) { return other->Shows(thing); });
        if (card == cards.end()) {
            const Ref<GameObject> made = SceneFile::Make(file, holder);
            if (const Ref<Toggle> choice = made->GetComponent<Toggle>())
                choice->SetGroup(holder->GetComponent<ToggleGroup>());
            card = cards.insert(cards.end(), made->template GetComponent<Card>());
        }
        (*card)->Init(thing);
    }
}

}  // namespace harvale
