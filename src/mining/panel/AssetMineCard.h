#pragma once
/// A card for an asset that can be mined: a pro asset in one go, any other stage by stage. When the card is chosen, the
/// pane beside it shows the costs.

#include "core/widgets/PriceChange.h"
#include "engine/ui/Toggle.h"
#include "server/Maybe.h"
#include "server/records/Conversion.h"
#include "server/records/Mining.h"

namespace harvale {

class AssetMineCard : public Component {
    HARVALE_COMPONENT(AssetMineCard)
public:
    void Init(const GcAsset& asset);
    void Init(const MineableAssetData& asset);
    bool Shows(const GcAsset& asset) const { return assetId == asset.asset_id; }
    bool Shows(const MineableAssetData& asset) const { return assetId == asset.asset_id; }

    std::string assetId, assetName, imageUrl;
    double assetValue = 0;  ///< in USDT
    double energyValue = 0, hvxValue = 0;
    double gameTimeRequired = 0;  ///< minutes for a pro asset, number of games for any other
    /// Time and fee of the stages; none for a pro asset.
    Maybe<MineJobDetails> stages;
    bool isProAsset = false, isSh = false, isBiome = false, isSeed = false;

    /// "2d 3h" or "3 Games".
    std::string TimeText() const;

    Needed<Toggle> startMineBtn;  ///< the card itself

protected:
    void OnCreate() override;

private:
    void UpdateFlags();
    void SetupCard();

    Needed<Image> assetImage;
    Needed<Text> assetNameTxt, assetValueTxt, energyTxt, hvxTxt, timeTxt;
    Needed<PriceChange> marketChange;
};

}  // namespace harvale
