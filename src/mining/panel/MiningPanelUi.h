#pragma once
/// The mining panel. What the farm makes becomes HVX, assets are mined, and everything that runs shows how far it is:
///
///     PanelRegistry::OpenByCode(BillboardPanelCodeConst::ASSET_MINING);
///
/// Its requests are the `MiningManager`'s. MiningPanelUi.cpp has what its pages share; each page has a file of its own.

#include "core/Panel.h"
#include "core/widgets/Amount.h"
#include "core/widgets/CardList.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/Singletons.h"
#include "mining/panel/ActiveMineCard.h"
#include "mining/panel/HvxMineCard.h"

namespace harvale {

class MiningPanelUi : public SingletonMono<MiningPanelUi, Panel> {
    HARVALE_COMPONENT(MiningPanelUi)
public:
    /// As the tabs stand from left to right.
    enum class Tab { HVX, ASSETS, ACTIVE, MYSTERY_BOX };

    // --- Ways in: also from one page to another while it is open ---

    void OpenHvxMining() { OpenAt(Tab::HVX); }
    void OpenAssetMining() { OpenAt(Tab::ASSETS); }

    /// The running HVX minings have been asked for: whether there are any, how many, and "HVX".
    static inline ProcessValue<Event<bool, int, const std::string&>> OnActiveMiningHVXStatus;

    double difficulty = 0;        ///< of the network; 0 while it is not known
    int networkTimeRequired = 0;  ///< hours of a conversion at difficulty 1

    // --- HVX mining (HvxMining.cpp) ---

    static constexpr int MOST_AT_ONCE = 10000;
    void ShowHvxMineUi(Ref<HvxMineCard> card);
    void HideHvxMineUi();
    /// The mining of that card has started: on to the running ones, unless the player has gone on to something else.
    void LeaveHvxMineUi(Ref<HvxMineCard> card);

    // --- Running minings (ActiveMinings.cpp) ---

    Task<> SetupActiveHvxMiningList();
    void RemoveCollectedMineCard(Ref<ActiveMineCard> card);

    Needed<Button> samc_mineBtn;

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void OpenAt(Tab tab);
    void SwitchTab(Tab tab);
    Task<> RefreshData();
    /// Fills the card of each thing, and makes those that are missing. A card stays with its thing, so that a reply or
    /// a choice finds it again after any reload.
    template <class Card, class Things>
    void FillCards(std::vector<Ref<Card>>& cards, const Things& things, std::string_view file,
                   const Ref<GameObject>& holder);

    // HvxMining.cpp
    void BindHvxMineUi();
    void SetupHvxMineables();
    void UpdateReqGoodQty(int qty);
    void ShowYield(const HvxMineCard& card, int qty);
    bool IsEnoughFor(const HvxMineCard& card, int qty);
    void StartHvxMining();

    // ActiveMinings.cpp
    void ShowActiveCount();

    Needed<Text> portfolioTxt;
    std::vector<Ref<Toggle>> tabButtons;    // one for each `Tab`
    std::vector<Ref<GameObject>> tabViews;  // what they show

    Needed<GameObject> hvxMiningCardsContentHolder, activeMiningCardsContentHolder;
    std::vector<Ref<HvxMineCard>> hvxMineableList;
    std::vector<Ref<ActiveMineCard>> activeMineableList;

    // The pane of the chosen extract or good
    Needed<GameObject> selectedAssetToMineHvxPanel;
    Needed<Button> samc_closeBtn;
    Needed<Text> samc_ndTxt, samc_ntTxt;
    Needed<Image> samc_assetImg;
    Needed<Text> samc_assetNameTxt, samc_hvxValueTxt, samc_totalAssetValueTxt, samc_totalHvxTxt;
    Needed<Amount> samc_qty;
    Needed<Text> samc_mineBtnTxt, samc_mineEstTxt;
    Needed<GameObject> samc_insufficientWarningTxtObj;

    Needed<Text> activeMiningsCountTxt;
    Needed<GameObject> activeMiningsEmptyMsg;
};

template <class Card, class Things>
void MiningPanelUi::FillCards(std::vector<Ref<Card>>& cards, const Things& things, std::string_view file,
                              const Ref<GameObject>& holder) {
    for (const auto& thing : things) {
        auto card = std::ranges::find_if(cards, [&](const Ref<Card>& other) { return other->Shows(thing); });
        if (card == cards.end()) {
            const Ref<GameObject> made = SceneFile::Make(file, holder);
            card = cards.insert(cards.end(), made->template GetComponent<Card>());
        }
        (*card)->Init(thing);
    }
}

}  // namespace harvale
