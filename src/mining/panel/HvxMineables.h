#pragma once
/// The mining panel's page of what becomes HVX: extracts, and goods made of several. The pane beside the cards tells of
/// the chosen one.

#include "mining/panel/HvxMinePane.h"

namespace harvale {

class HvxMineables : public Component {
    HARVALE_COMPONENT(HvxMineables)
public:
    /// There may be new cards.
    Event<> onFilled;

    /// As the loader has them. The page itself may be hidden.
    void Fill();
    /// Asks the server first. Without an answer the old values stay; the practice farm has all on the device.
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
