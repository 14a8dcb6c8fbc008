#include "mining/station/AssetMiningData.h"

#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AssetMiningData, Component)

const MineableAssetData* AssetMiningData::Find(const std::string& assetId) {
    const SharedList<MineableAssetData> assets = LoadGameData::instance()->GetMinableAssets();
    const auto found = std::ranges::find(*assets, assetId, &MineableAssetData::asset_id);
    return found == assets->end() ? nullptr : &*found;
}

Task<Maybe<Decimal>> AssetMiningData::FeeOfStage(std::string assetId) {
    co_await LoadGameData::instance()->LoadMineableAssetList();
    const MineableAssetData* asset = Find(assetId);
    co_return asset ? Maybe<Decimal>(asset->details.stageFee) : std::nullopt;
}

Task<bool> AssetMiningData::LoadMineableAssetList() {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    const bool isLoaded = co_await loader->LoadMineableAssetList();
    if (HasObject()) isLoaded ? OnAssetMiningDataUpdate->Raise(*loader->GetMinableAssets()) : onAssetsMissing->Raise();
    co_return isLoaded;
}

void AssetMiningData::GetDataUpdate() {
    StopDataUpdate();
    update = StartRoutine(GetUpdatedMineableAssets());
}

void AssetMiningData::StopDataUpdate() {
    StopRoutine(update);
}

/// Reloads the list every minute of real time: prices change also while the game is paused.
Routine AssetMiningData::GetUpdatedMineableAssets() {
    constexpr double secondsBetween = 60;
    while (true) {
        Run(LoadMineableAssetList());
        co_await RealSeconds(secondsBetween);
    }
}

}  // namespace harvale
