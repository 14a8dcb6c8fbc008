#pragma once
/// The player's running asset minings. When the last stage of one has ended, the player is told once; some minutes
/// later the asset comes to the barn by itself, and the mining goes.

#include <vector>

#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "engine/text/DateTime.h"
#include "server/Maybe.h"
#include "server/records/Mining.h"

namespace harvale {

class ActiveAssetMiningData : public SingletonDestroy<ActiveAssetMiningData> {
    HARVALE_COMPONENT(ActiveAssetMiningData)
public:
    static constexpr const char *STATUS_ACTIVE = "active", *STATUS_ACCEPTED = "accepted",
                                *STATUS_IN_PROGRESS = "in-progress";
    static constexpr double CronJobTime = 900;  ///< seconds from the end of a mining until its asset has come

    /// With the mining's id: it has gone.
    static inline ProcessValue<Event<int>> OnActiveMiningAssetCompleted;
    /// The list has been asked for: whether anything runs, and how much.
    static inline ProcessValue<Event<bool, int>> OnActiveMiningAssetStatus;

    /// None when the server can't be asked.
    Task<Maybe<std::vector<ActiveMiningData>>> FetchActiveAssetMiningList();

    /// "1d 2h 3m 4s"; "" once that time has come.
    static std::string GetActiveMiningTimeFormatted(DateTime endTime);

protected:
    void OnStart() override;

private:
    Routine WatchForTheEnd();
    void AcknowledgeMiningCompleted(const ActiveMiningData& mining);
    static void SaveMinedId(int id);
    static bool GetMinedIdIfSaved(int id);

    std::vector<ActiveMiningData> activeMiningDataList;
};

}  // namespace harvale
