#include "lobby/visits/CoPlayerInventoryAssetCard.h"

#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CoPlayerInventoryAssetCard, Component, priceChange)

void CoPlayerInventoryAssetCard::InitAssetCard(const AssetDetails& animal, int assetCount) {
    const Ref<AssetCard> card = GetComponent<AssetCard>();
    card->Show(animal);
    card->ShowCount(std::to_string(assetCount));
    if (animal.isAvailableInMarket)
        priceChange->Show(animal.priceChangePercentage);
    else
        priceChange->ShowWithoutSign();
}

}  // namespace harvale
