#pragma once
/// The assets that can be mined, with their costs, from `LoadGameData`. Between `GetDataUpdate` and `StopDataUpdate`,
/// the list is reloaded every minute:
///
///     Listen(*AssetMiningData::OnAssetMiningDataUpdate, [this](const auto& assets) { ShowRows(assets); });
///     AssetMiningData::instance()->GetDataUpdate();      // ... StopDataUpdate()

#include <vector>

#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "server/Maybe.h"
#include "server/records/Mining.h"

namespace harvale {

class AssetMiningData : public SingletonDestroy<AssetMiningData> {
    HARVALE_COMPONENT(AssetMiningData)
public:
    static inline ProcessValue<Event<const std::vector<MineableAssetData>&>> OnAssetMiningDataUpdate;
    /// Raised when the list couldn't be loaded.
    static inline ProcessValue<Event<>> onAssetsMissing;

    /// Null when the asset isn't in the list.
    static const MineableAssetData* Find(const std::string& assetId);
    /// The fee for a stage, after a reload of the list. After a failure the old fee counts. None when no fee is known:
    /// then show `feeNotKnown`.
    static Task<Maybe<Decimal>> FeeOfStage(std::string assetId);

    static constexpr const char* feeNotKnown = "The fee for this game isn't known yet. Try again later.";

    /// Reloads the list. After a failure the old one stays.
    Task<bool> LoadMineableAssetList();
    void GetDataUpdate();
    void StopDataUpdate();

private:
    Routine GetUpdatedMineableAssets();

    RoutineId update;
};

}  // namespace harvale
