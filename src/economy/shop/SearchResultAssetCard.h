#pragma once
/// An asset that the shop's search has found. A tap opens its page.

#include "core/widgets/PriceChange.h"
#include "session/AssetDetails.h"

namespace harvale {

class SearchResultAssetCard : public Component {
    HARVALE_COMPONENT(SearchResultAssetCard)
public:
    void InitAssetCard(const AssetDetails& asset);

protected:
    void OnCreate() override;

private:
    Needed<PriceChange> priceChange;
    std::string assetId;
};

}  // namespace harvale
