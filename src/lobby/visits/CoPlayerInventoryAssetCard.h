#pragma once
/// One kind of animals in a visited shed.

#include "core/widgets/PriceChange.h"
#include "session/AssetCard.h"

namespace harvale {

class CoPlayerInventoryAssetCard : public Component {
    HARVALE_COMPONENT(CoPlayerInventoryAssetCard)
public:
    void InitAssetCard(const AssetDetails& animal, int assetCount);

private:
    Needed<PriceChange> priceChange;
};

}  // namespace harvale
