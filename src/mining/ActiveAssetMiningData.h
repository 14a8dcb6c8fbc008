#pragma once
/// The player's running minings, for all components that show them:
///
///     Listen(*ActiveAssetMiningData::onListed, [this](ActiveAssetMiningData::ListOf list) { ShowRows(list); });
///     Run(ActiveAssetMiningData::instance()->Load(ActiveAssetMiningData::HVX));
///
/// A list that can't be loaded stays as it was. After the last stage of an asset the player gets one message; some
/// minutes later the asset comes to the barn by itself, and its mining is removed.

#include <algorithm>
#include <array>
#include <vector>

#include "core/Latest.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "mining/RunningMining.h"
#include "server/Orders.h"
#include "session/LoadGameData.h"

namespace harvale {

class ActiveAssetMiningData : public SingletonDestroy<ActiveAssetMiningData> {
    HARVALE_COMPONENT(ActiveAssetMiningData)
public:
    enum ListOf { HVX, PRO_ASSETS, ASSETS };
    static constexpr double CronJobTime = 900;  ///< seconds from the end of a mining until its asset is in the barn

    /// Raised after each load of a list, and after each change.
    static inline ProcessValue<Event<ListOf>> onListed;
    /// Raised with the mining's id when its asset has come to the barn by itself.
    static inline ProcessValue<Event<int>> OnActiveMiningAssetCompleted;
    /// Raised after each load or change of the assets that are mined in stages, with: whether there are any, and how
    /// many.
    static inline ProcessValue<Event<bool, int>> OnActiveMiningAssetStatus;

    static ListOf ListWith(const RunningMining& mining);
    const std::vector<RunningMining>& Minings(ListOf list) const { return lists[list].minings; }
    /// The mining's present entry in its list; null when it isn't there any more.
    RunningMining* Find(const RunningMining& mining);
    /// True when the last request for this list has failed.
    bool IsMissing(ListOf list) const { return lists[list].isMissing; }
    bool IsAnyMissing() const { return std::ranges::any_of(lists, &List::isMissing); }

    /// Loads a list. True when the server has answered, even with a refusal: one refused list must not block `orders`
    /// for ever. If it is called again before the reply, only the later request counts. On other players' farms there
    /// are no HVX minings; the practice farm has its own.
    Task<bool> Load(ListOf list);
    Task<bool> LoadAll();
    Task<bool> FetchActiveAssetMiningList() { return Load(ASSETS); }

    // Change a list after the server has confirmed a request, without a reload

    void Remove(const RunningMining& mining);
    /// Marks the next stage of the mining as posted under this job id; 0 when the job was withdrawn.
    void SetJob(const RunningMining& mining, int jobId, bool isPrivate);

    /// Sends the player's requests about minings. After a lost reply, each load reloads all lists and the balances,
    /// until that has succeeded.
    Orders orders{*this, [this] { return LoadWhatTells(); }, LoadGameData::UnclearAmong("minings"),
                  "The active minings are up to date again: look at them before you try again."};

protected:
    void OnStart() override;

private:
    struct List {
        explicit List(const Component& owner) : request(owner) {}
        Latest request;
        std::vector<RunningMining> minings;
        bool isMissing = false;
    };

    Task<bool> LoadList(ListOf list);
    Task<bool> LoadLists();
    Task<bool> LoadWhatTells();
    void RaiseListChanged(ListOf list) const;
    void OnListChanged(ListOf list);
    Routine Watch();
    void FollowStages();
    void FollowTheEnd();
    static void AcknowledgeMiningCompleted(const RunningMining& mining);
    static void SaveMinedId(int id);
    static bool GetMinedIdIfSaved(int id);

    std::array<List, 3> lists{List(*this), List(*this), List(*this)};
    DateTime nextLook;  // earliest time at which `FollowStages` loads again
};

}  // namespace harvale
