#pragma once
/// Which assets can be mined and what that takes. While somebody looks at them, the list is asked for anew each minute:
///
///     Listen(*AssetMiningData::OnAssetMiningDataUpdate, [this](const auto& assets) { ShowRows(assets); });
///     AssetMiningData::instance()->GetDataUpdate();      // ... StopDataUpdate()

#include <vector>

#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "server/records/Mining.h"

namespace harvale {

class AssetMiningData : public SingletonDestroy<AssetMiningData> {
    HARVALE_COMPONENT(AssetMiningData)
public:
    static inline ProcessValue<Event<const std::vector<MineableAssetData>&>> OnAssetMiningDataUpdate;
    /// The list could not be had.
    static inline ProcessValue<Event<>> onAssetsMissing;

    /// Empty after a load that failed.
    const std::vector<MineableAssetData>& pMineableAssetList() const { return mineableAssetList; }
    /// None when the list doesn't have it.
    const MineableAssetData* Find(const std::string& assetId) const;

    Task<bool> LoadMineableAssetList();
    void GetDataUpdate();
    void StopDataUpdate();

protected:
    void OnStart() override;

private:
    Routine GetUpdatedMineableAssets();

    std::vector<MineableAssetData> mineableAssetList;
    RoutineId update;
    bool isUpdating = false;
};

}  // namespace harvale
