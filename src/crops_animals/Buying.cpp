#include "crops_animals/Buying.h"

#include "core/ports/Tutorial.h"
#include "session/WaysToBuy.h"

namespace harvale {

bool CanBuyAsset(const std::string& assetId) {
    return !IsInTutorial() && CanBuy(assetId);
}

void BuyAsset(const std::string& assetId) {
    if (!IsInTutorial()) GoAndBuy(assetId);
}

}  // namespace harvale
