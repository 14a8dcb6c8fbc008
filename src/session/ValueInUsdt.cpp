#include "session/ValueInUsdt.h"

#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {

double ValueInUsdt(double amount, std::string_view currency) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    std::string next(currency);
    // Gives up after more steps than there are assets: the prices then go round in a circle.
    for (size_t steps = 0; steps <= catalogue->allAssets.size(); ++steps) {
        if (next == AssetIds::USDT) return amount;
        const Shared<AssetDetails> asset = catalogue->GetAssetDetails(next);
        if (!asset) return 0;
        amount *= asset->price;
        next = asset->currency;
    }
    return 0;
}

}  // namespace harvale
