// The page of assets that can be mined, and the pane that tells what the chosen one takes.

#include <fmt/format.h>

#include "core/ImageLoadHelper.h"
#include "core/WebView.h"
#include "engine/text/Numbers.h"
#include "mining/panel/MiningManager.h"
#include "mining/panel/MiningNotes.h"
#include "mining/panel/MiningPanelUi.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/LoadGameData.h"

namespace harvale {

void MiningPanelUi::BindAssetMineUi() {
    sam_closeBtn->onClick.Add([this] { HideAssetMineUi(); });
    sam_infoBtn->onClick.Add([this] {
        const MiningNotes notes = MiningNotes::Of(*MiningManager::instance()->selectedAssetMine);
        ShowInfo(notes.title, notes.message);
    });
    sam_startMineBtn->onClick.Add([] {
        const Ref<MiningManager> manager = MiningManager::instance();
        Run(manager->AssetMining(manager->selectedAssetMine));
    });
    const auto leadToMarket = [](const Ref<Button>& button, const char* assetId) {
        button->onClick.Add([assetId] {
            WebView::instance()->OpenAssetMarket(AllAssetsData::instance()->GetDefaultMarketId(assetId));
        });
    };
    leadToMarket(sam_buyHvxBtn, AssetIds::HVX);
    leadToMarket(sam_buyEnergyBtn, AssetIds::ENERGY);
}

void MiningPanelUi::SetupProAssetMineables() {
    ShowAssetMineables(*LoadGameData::instance()->GetGcAssets());
}

void MiningPanelUi::SetupAssetMineables() {
    ShowAssetMineables(*LoadGameData::instance()->GetMinableAssets());
}

/// The costs that the pane shows are those that are sent.
template <class Asset>
void MiningPanelUi::ShowAssetMineables(const std::vector<Asset>& assets) {
    FillCards(assetMineableList, assets, "mining/panel/AssetMineCard", assetsMiningCardsContentHolder);
    UpdateFilter();
    if (selectedAssetToMinePanel->IsActiveSelf()) ShowAssetMineUi(MiningManager::instance()->selectedAssetMine);
}

Ref<AssetMineCard> MiningPanelUi::CardOf(const std::string& assetId) const {
    for (const Ref<AssetMineCard>& card : assetMineableList) {
        if (card->assetId == assetId) return card;
    }
    return nullptr;
}

// --- The pane --------------------------------------------------------------------------------------------------------

void MiningPanelUi::ShowAssetMineUi(Ref<AssetMineCard> card) {
    selectedAssetToMinePanel->SetActive(true);
    ImageLoadHelper::LoadImage(card->imageUrl, sam_assetImg, 0, true);
    sam_assetNameTxt->SetText(card->assetName);
    sam_energyValueTxt->SetText(NumberText(card->energyValue));
    sam_hvxValueTxt->SetText(NumberText(card->hvxValue));
    sam_gamesTimeLabelTxt->SetText(card->stages ? "Games" : "Time");
    sam_gamesTimeValueTxt->SetText(card->stages ? NumberText(card->gameTimeRequired) : card->TimeText());
    ShowWhatIsMissing(*card);
}

void MiningPanelUi::HideAssetMineUi() {
    selectedAssetToMinePanel->SetActive(false);
    assetsMiningCardsContentHolder->GetComponent<ToggleGroup>()->SetAllOff(false);
}

/// The button gives way to those that get it.
void MiningPanelUi::ShowWhatIsMissing(const AssetMineCard& card) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const bool lacksHvx = catalogue->GetAvailableBal(AssetIds::HVX) < card.hvxValue;
    const bool lacksEnergy = catalogue->GetAvailableBal(AssetIds::ENERGY) < card.energyValue;
    sam_startMineBtn->object().SetActive(!lacksHvx && !lacksEnergy);
    sam_buyHvxBtn->object().SetActive(lacksHvx);
    sam_buyEnergyBtn->object().SetActive(lacksEnergy);
    const std::string_view missing = lacksHvx && lacksEnergy ? "HVX and Energy" : lacksHvx ? "HVX" : "Energy";
    sam_warningMsgTxt->SetText(lacksHvx || lacksEnergy ? fmt::format("You don't have sufficient {}", missing)
                                                       : "Start mining with one click");
}

}  // namespace harvale
