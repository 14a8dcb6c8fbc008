#include "mining/panel/AssetMineables.h"

#include "core/ports/ShownFarm.h"
#include "mining/panel/FillCards.h"
#include "mining/panel/MiningManager.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AssetMineables, Component, selectedAssetToMinePanel, assetsMiningCardsContentHolder)

void AssetMineables::Fill() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    constexpr std::string_view file = "mining/panel/AssetMineCard";
    FillCards(cards, *loader->GetGcAssets(), file, assetsMiningCardsContentHolder);
    FillCards(cards, *loader->GetMinableAssets(), file, assetsMiningCardsContentHolder);
    if (selectedAssetToMinePanel->object().IsActiveSelf())
        selectedAssetToMinePanel->Show(*MiningManager::instance()->selectedAssetMine);
    onFilled.Raise();
}

Task<> AssetMineables::Refresh() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    if (shownFarm != FarmType::ROSE_FARM) {
        Task<bool> proAssets = loader->LoadGcAssets();
        co_await loader->LoadMineableAssetList();
        co_await proAssets;
    }
    if (HasObject()) Fill();
}

void AssetMineables::Choose(const std::string& assetId) const {
    const auto card = std::ranges::find(cards, assetId, [](const Ref<AssetMineCard>& one) { return one->assetId; });
    if (card != cards.end()) (*card)->startMineBtn->Set(true);
}

}  // namespace harvale
