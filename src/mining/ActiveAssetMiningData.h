#pragma once
/// All that runs of the player's minings, for whoever shows it:
///
///     Listen(*ActiveAssetMiningData::onListed, [this](ActiveAssetMiningData::ListOf list) { ShowRows(list); });
///     Run(ActiveAssetMiningData::instance()->Load(ActiveAssetMiningData::HVX));
///
/// A list that can't be had leaves what was there. When the last stage of an asset has ended, the player is told once;
/// some minutes later the asset comes to the barn by itself, and the mining goes.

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
    static constexpr double CronJobTime = 900;  ///< seconds from the end of a mining until its asset has come

    /// It has been asked for, or has changed.
    static inline ProcessValue<Event<ListOf>> onListed;
    /// With the mining's id: it has gone.
    static inline ProcessValue<Event<int>> OnActiveMiningAssetCompleted;
    /// Whether any asset is mined stage by stage, and how many.
    static inline ProcessValue<Event<bool, int>> OnActiveMiningAssetStatus;

    static ListOf ListWith(const RunningMining& mining);
    const std::vector<RunningMining>& Minings(ListOf list) const { return lists[list].minings; }
    /// As the list has it now; null when it has gone.
    RunningMining* Find(const RunningMining& mining);
    /// The last request for it has failed.
    bool IsMissing(ListOf list) const { return lists[list].isMissing; }
    bool IsAnyMissing() const { return std::ranges::any_of(lists, &List::isMissing); }

    /// True when the server has answered, be it that it has none to give: else one list that it refuses would keep all
    /// minings in doubt. Of two requests the later one counts. Visitors see no HVX minings, and the practice farm has
    /// lists of its own.
    Task<bool> Load(ListOf list);
    Task<bool> LoadAll();
    Task<bool> FetchActiveAssetMiningList() { return Load(ASSETS); }

    // What the server has answered, without asking for the list again

    void Remove(const RunningMining& mining);
    /// Its next stage is posted as that job; 0 when it isn't any more.
    void SetJob(const RunningMining& mining, int jobId, bool isPrivate);

    /// For whatever the player asks of his minings. During a doubt each load brings all lists, and the balances.
    Orders orders{*this, [this] { return LoadWhatTells(); },
                  "The active minings are up to date again: look at them before you try again.",
                  LoadGameData::UnclearAmong("minings")};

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
    void Tell(ListOf list) const;
    void TellChange(ListOf list);
    Routine Watch();
    void FollowStages();
    void FollowTheEnd();
    static void AcknowledgeMiningCompleted(const RunningMining& mining);
    static void SaveMinedId(int id);
    static bool GetMinedIdIfSaved(int id);

    std::array<List, 3> lists{List(*this), List(*this), List(*this)};
    DateTime nextLook;  // before that nobody asks what comes after a stage
};

}  // namespace harvale
