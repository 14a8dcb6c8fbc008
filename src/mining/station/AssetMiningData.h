#pragma once
/// Which assets can be mined and what that takes, as the loader keeps it. While somebody looks at them, the list is
/// asked for anew each minute:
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
    /// The list could not be had.
    static inline ProcessValue<Event<>> onAssetsMissing;

    /// None when the list doesn't have it.
    static const MineableAssetData* Find(const std::string& assetId);
    /// Asks for it. After a failure the old one counts; none when there is none, and the player reads `feeNotKnown`.
    static Task<Maybe<Decimal>> FeeOfStage(std::string assetId);

    static constexpr const char* feeNotKnown = "The fee for this game isn't known yet. Try again later.";

    /// After a failure the old prices stay.
    Task<bool> LoadMineableAssetList();
    void GetDataUpdate();
    void StopDataUpdate();

private:
    Routine GetUpdatedMineableAssets();

    RoutineId update;
};

}  // namespace harvale
