#pragma once
/// The mining panel's page of extracts and goods that can be turned into HVX, with a pane for the chosen one.

#include "mining/panel/HvxMinePane.h"

namespace harvale {

class HvxMineables : public Component {
    HARVALE_COMPONENT(HvxMineables)
public:
    /// Raised after `Fill`, which may add cards.
    Event<> onFilled;

    /// Fills the cards from the loader's lists, also while the page is hidden.
    void Fill();
    /// Reloads extracts and difficulty, and fills the cards. After a failure the old ones stay. The practice farm needs
    /// no request.
    Task<> Refresh();
    const std::vector<Ref<HvxMineCard>>& Cards() const { return cards; }

    Needed<HvxMinePane> selectedAssetToMineHvxPanel;

protected:
    void OnCreate() override;

private:
    std::vector<Ref<HvxMineCard>> cards;
    Needed<GameObject> hvxMiningCardsContentHolder;
    // The network's difficulty and time, above the cards
    Needed<Text> samc_ndTxt, samc_ntTxt;
    Needed<Button> samc_nd_infoBtn, samc_nt_infoBtn;
};

}  // namespace harvale
