#pragma once
/// An asset that can be mined, with its costs: a card in the station's list, or the large one for the chosen asset.

#include "engine/ui/Graphic.h"
#include "server/records/Mining.h"

namespace harvale {

class AssetMiningUiItem : public Component {
    HARVALE_COMPONENT(AssetMiningUiItem)
public:
    void SetupUI(const MineableAssetData& data);

private:
    Needed<Image> assetIcon;
    Needed<Text> assetName;
    Needed<Text> hvxRequirement, energyRequirement, timeRequirement;
};

}  // namespace harvale
