/*
 * Fills one card with an asset's picture, count and price change, and passes the asset on to the
 * pane when the card is chosen. InitAssetCard must run first, as the later steps rely on the id
 * that it stores.
 */
#include "economy/barn/InventoryAssetCard.h"

#include "core/ports/Tutorial.h"
#include "economy/barn/InventorySelectedAssetPanel.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Toggle.h"
#include "session/AllAssetsData.h"
#include "session/AssetCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(InventoryAssetCard, Component, priceChange, assetId)

void InventoryAssetCard::OnCreate() {
    GetComponent<Toggle>()->onChosen.Add([this] {
        ShowAssetDetails();
        if (IsInTutorial()) tutorialPort.endTutorialStep(TutorialAction::Chosen, assetId);
    });
}

void InventoryAssetCard::InitAssetCard(const AssetDetails& asset) {
    assetId = asset.id;
    assetName = asset.name;
    assetImgUrl = asset.image;
    GetComponent<AssetCard>()->Show(asset);
    ShowPriceChange(asset);
}

void InventoryAssetCard::ShowPriceChange(const AssetDetails& asset) const {
    priceChange->Show(asset.isAvailableInMarket ? asset.priceChangePercentage : "");
}

void InventoryAssetCard::OnSecond() {
    // Looks the asset up again by id, since the card keeps no record of its own. If it is gone,
    // the last figures stay.
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    if (!asset) return;
    // Shows whole units only: a balance of 2.7 reads 2.
    GetComponent<AssetCard>()->ShowCount(std::to_string(Truncate(asset->totalBalance)));
    ShowPriceChange(*asset);
}

void InventoryAssetCard::ShowAssetDetails() const {
    InventorySelectedAssetPanel::instance()->SetAsset(assetId, assetName, assetImgUrl);
}

}  // namespace harvale
