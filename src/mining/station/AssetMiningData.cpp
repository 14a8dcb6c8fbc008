#include "mining/station/AssetMiningData.h"

#include "engine/base/Log.h"
#include "server/HV_Requests.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AssetMiningData, Component)

const MineableAssetData* AssetMiningData::Find(const std::string& assetId) const {
    const auto found = std::ranges::find(mineableAssetList, assetId, &MineableAssetData::asset_id);
    return found == mineableAssetList.end() ? nullptr : &*found;
}

Task<bool> AssetMiningData::LoadMineableAssetList() {
    const auto reply = co_await HV_Requests::instance()->GetMineableAssets();
    if (!reply.success) Log::Error("{}", reply.statusMessage);
    mineableAssetList = reply.success && reply.result ? *reply.result : std::vector<MineableAssetData>();
    if (HasObject()) reply.success ? OnAssetMiningDataUpdate->Raise(mineableAssetList) : onAssetsMissing->Raise();
    co_return reply.success;
}

void AssetMiningData::OnStart() {
    if (!isUpdating) Run(LoadMineableAssetList());
}

void AssetMiningData::GetDataUpdate() {
    StopDataUpdate();
    isUpdating = true;
    update = StartRoutine(GetUpdatedMineableAssets());
}

void AssetMiningData::StopDataUpdate() {
    StopRoutine(update);
    isUpdating = false;
}

/// In real time: prices change also while the game stands still.
Routine AssetMiningData::GetUpdatedMineableAssets() {
    constexpr double secondsBetween = 60;
    while (true) {
        Run(LoadMineableAssetList());
        co_await RealSeconds(secondsBetween);
    }
}

}  // namespace harvale
