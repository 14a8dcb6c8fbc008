#pragma once
/// The mining panel's page of assets that can be mined, with a pane for the costs of the chosen one.

#include "mining/panel/AssetMinePane.h"

namespace harvale {

class AssetMineables : public Component {
    HARVALE_COMPONENT(AssetMineables)
public:
    /// Raised after `Fill`, which may add cards.
    Event<> onFilled;

    /// Fills the cards from the loader's lists, also while the page is hidden.
    void Fill();
    /// Reloads the costs and fills the cards. After a failure the old costs stay. The practice farm needs no request.
    Task<> Refresh();
    /// Selects the asset's card, as a tap does. Does nothing if the asset can't be mined.
    void Choose(const std::string& assetId) const;
    const std::vector<Ref<AssetMineCard>>& Cards() const { return cards; }

    Needed<AssetMinePane> selectedAssetToMinePanel;

private:
    std::vector<Ref<AssetMineCard>> cards;
    Needed<GameObject> assetsMiningCardsContentHolder;
};

}  // namespace harvale
