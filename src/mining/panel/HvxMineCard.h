#pragma once
/// A card for something that can be turned into HVX: an extract, or a good made of several. When the card is chosen,
/// the pane beside it asks how many.

#include "core/widgets/PriceChange.h"
#include "engine/ui/Toggle.h"
#include "server/records/Conversion.h"
#include "session/CraftableGoods.h"

namespace harvale {

class HvxMineCard : public Component {
    HARVALE_COMPONENT(HvxMineCard)
public:
    enum class HvxMineType {
        v1,  ///< an extract
        v2,  ///< a crafted good
    };

    void Init(const GcExtract& extract);
    void Init(const HVXMiningGood& good);
    bool Shows(const GcExtract& extract) const { return hvxMineType == HvxMineType::v1 && assetId == extract.asset.id; }
    bool Shows(const HVXMiningGood& good) const { return hvxMineType == HvxMineType::v2 && assetId == good.assetId; }

    HvxMineType hvxMineType = HvxMineType::v1;
    std::string assetId, assetName, imageUrl;
    double hvxValue = 0;                   ///< for one; 0 for extracts while the difficulty is unknown
    double hvxBonusValue = 0;              ///< bonus for one, on top of `hvxValue`
    double timeRequired = 0;               ///< hours
    OrderedMap<Decimal> goodsRequirement;  ///< what one good is made of
    /// True when this card's mining uses up that asset.
    bool Takes(const std::string& asset) const;
    double GetTotalMinableValue() const { return hvxValue + hvxBonusValue; }

    Needed<Toggle> startMineBtn;  ///< the card itself

protected:
    void OnCreate() override;

private:
    void SetupCard();

    Needed<Image> assetImage;
    Needed<Text> assetNameTxt, hvxValTxt, hvxBonusTxt, timeTxt;
};
HARVALE_ENUM(HvxMineCard::HvxMineType, v1, v2)

}  // namespace harvale
