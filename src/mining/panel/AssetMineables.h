#pragma once
/// The mining panel's page of assets that can be mined. The pane beside the cards tells of the chosen one.

#include "mining/panel/AssetMinePane.h"

namespace harvale {

class AssetMineables : public Component {
    HARVALE_COMPONENT(AssetMineables)
public:
    /// There may be new cards.
    Event<> onFilled;

    /// As the loader has them. The page itself may be hidden.
    void Fill();
    /// Asks the server first. Without an answer the old costs stay; the practice farm has all on the device.
    Task<> Refresh();
    /// As if its card was tapped. Nothing for what can't be mined.
    void Choose(const std::string& assetId) const;
    const std::vector<Ref<AssetMineCard>>& Cards() const { return cards; }

    Needed<AssetMinePane> selectedAssetToMinePanel;

private:
    std::vector<Ref<AssetMineCard>> cards;
    Needed<GameObject> assetsMiningCardsContentHolder;
};

}  // namespace harvale
