#include "mining/ActiveAssetMiningData.h"

#include "core/HV_Timer.h"
#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/ShownFarm.h"
#include "engine/base/Log.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "server/records/Mining.h"
#include "session/LoadGameData.h"
#include "session/practice/RoseFarmRequests.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ActiveAssetMiningData, Component)

namespace {

using MiningList = std::vector<RunningMining>;
using ListReply = ResponseOf<MiningList>;

template <class Record>
MiningList From(const std::vector<Record>& records) {
    return MiningList(records.begin(), records.end());
}

template <class Record>
ListReply From(const ResponseOf<std::vector<Record>>& reply) {
    if (!reply.success) Log::Error("{}", reply.statusMessage);
    ListReply minings{reply};
    if (reply.success && reply.result) minings.result = From(*reply.result);
    return minings;
}

Task<ListReply> Fetch(ActiveAssetMiningData::ListOf list) {
    const Ref<HV_Requests> server = HV_Requests::instance();
    const bool isHvx = list == ActiveAssetMiningData::HVX;
    const ListReply none{Response::Success(), MiningList()};
    if (shownFarm == FarmType::ROSE_FARM)
        co_return isHvx ? ListReply{none, From(RoseFarmRequests::instance()->GetHVXMiningsList())} : none;
    if (isHvx && shownFarm != FarmType::PLAYER_FARM) co_return none;
    if (isHvx) {
        const auto reply = co_await server->GetActiveHVXMiningsStatus();
        co_return From(reply);
    }
    if (list == ActiveAssetMiningData::PRO_ASSETS) {
        const auto reply = co_await server->GetActiveProAssetMinings();
        co_return From(reply);
    }
    const auto reply = co_await server->GetActiveAssetMiningsStatus();
    co_return From(reply);
}

}  // namespace

void ActiveAssetMiningData::OnStart() {
    StartRoutine(Watch());
}

// --- Lists -----------------------------------------------------------------------------------------------------------

Task<bool> ActiveAssetMiningData::Load(ListOf list) {
    return orders.IsStale() ? orders.Reload() : LoadList(list);
}

Task<bool> ActiveAssetMiningData::LoadAll() {
    return orders.IsStale() ? orders.Reload() : LoadLists();
}

Task<bool> ActiveAssetMiningData::LoadList(ListOf list) {
    const Latest::Turn turn = lists[list].request.Begin();
    const ListReply reply = co_await Fetch(list);
    if (!turn.Counts()) co_return false;
    lists[list].isMissing = !reply.result;
    if (reply.result) lists[list].minings = *reply.result;
    RaiseListChanged(list);
    co_return reply.isAnswered;
}

Task<bool> ActiveAssetMiningData::LoadLists() {
    Task<bool> loads[] = {LoadList(HVX), LoadList(PRO_ASSETS), LoadList(ASSETS)};
    bool areAllAnswered = true;
    for (Task<bool>& load : loads) {
        const bool isAnswered = co_await load;
        areAllAnswered = areAllAnswered && isAnswered;
    }
    co_return areAllAnswered;
}

Task<bool> ActiveAssetMiningData::LoadWhatTells() {
    return LoadGameData::instance()->ReloadAssetsBalance(LoadLists());
}

/// Raises the events after a change. Loads the list again if a request is under way: its reply may be older than the
/// change.
void ActiveAssetMiningData::OnListChanged(ListOf list) {
    if (lists[list].request.IsUnderWay()) Run(Load(list));
    RaiseListChanged(list);
}

void ActiveAssetMiningData::RaiseListChanged(ListOf list) const {
    onListed->Raise(list);
    const int count = int(lists[list].minings.size());
    if (list == ASSETS) OnActiveMiningAssetStatus->Raise(count > 0, count);
}

ActiveAssetMiningData::ListOf ActiveAssetMiningData::ListWith(const RunningMining& mining) {
    if (mining.IsHvx()) return HVX;
    return mining.kind == RunningMining::Kind::PRO_ASSET_MINE ? PRO_ASSETS : ASSETS;
}

RunningMining* ActiveAssetMiningData::Find(const RunningMining& mining) {
    std::vector<RunningMining>& minings = lists[ListWith(mining)].minings;
    const auto found = std::ranges::find_if(minings, [&](const RunningMining& one) { return one.IsSame(mining); });
    return found == minings.end() ? nullptr : &*found;
}

void ActiveAssetMiningData::Remove(const RunningMining& mining) {
    const ListOf list = ListWith(mining);
    std::erase_if(lists[list].minings, [&mining](const RunningMining& one) { return one.IsSame(mining); });
    OnListChanged(list);
}

void ActiveAssetMiningData::SetJob(const RunningMining& mining, int jobId, bool isPrivate) {
    if (RunningMining* known = Find(mining)) {
        known->status = RunningMining::ACTIVE;
        known->isJob = jobId != 0;
        known->jobId = jobId;
        known->isPrivate = isPrivate;
    }
    OnListChanged(ASSETS);
}

// --- Stages and minings that end -------------------------------------------------------------------------------------

Routine ActiveAssetMiningData::Watch() {
    while (true) {
        co_await RealSeconds(1);
        FollowStages();
        FollowTheEnd();
    }
}

/// Reloads the list every 30 s after any stage but the last has ended, until the server gives the mining's next status.
/// Also does so while a panel is open and another player may take a posted job, or is playing it.
void ActiveAssetMiningData::FollowStages() {
    constexpr double secondsBetween = 30;
    const DateTime now = HV_Timer::instance()->GetCurrentTime();
    const bool isLooking = PanelRegistry::IsAnyOpen();
    const bool isAnyToFollow = std::ranges::any_of(lists[ASSETS].minings, [&](const RunningMining& mining) {
        if (mining.status != RunningMining::IN_PROGRESS)
            return isLooking && (mining.isJob || mining.status == RunningMining::ACCEPTED);
        return mining.StagesLeft() > 0 && mining.end && *mining.end <= now;
    });
    if (!isAnyToFollow || now < nextLook) return;
    nextLook = now.AddSeconds(secondsBetween);
    Run(Load(ASSETS));
}

void ActiveAssetMiningData::FollowTheEnd() {
    const MiningList& minings = lists[ASSETS].minings;
    for (const RunningMining& mining : minings) {
        if (mining.SecondsSinceItsEnd() >= 0 && !GetMinedIdIfSaved(mining.id)) AcknowledgeMiningCompleted(mining);
    }
    const auto credited = std::ranges::find_if(
        minings, [](const RunningMining& mining) { return mining.SecondsSinceItsEnd() >= CronJobTime; });
    if (credited == minings.end()) return;  // removes one mining a second
    const RunningMining gone = *credited;
    Remove(gone);
    OnActiveMiningAssetCompleted->Raise(gone.id);
}

void ActiveAssetMiningData::AcknowledgeMiningCompleted(const RunningMining& mining) {
    SaveMinedId(mining.id);
    PopupPanel::ShowToast("Mining for " + mining.WhatItShows().name + " is completed. Asset will be credited shortly",
                          PopupMessageType::SUCCESS);
}

/// Adds the id to a setting that has all ids with a comma before each: ",12,40".
void ActiveAssetMiningData::SaveMinedId(int id) {
    SettingsStore& settings = Services::Settings();
    const std::string saved = settings.GetText(StoredSettingsConst::ACTIVE_MINING_DONE_IDS);
    settings.SetText(StoredSettingsConst::ACTIVE_MINING_DONE_IDS, saved + "," + std::to_string(id));
}

bool ActiveAssetMiningData::GetMinedIdIfSaved(int id) {
    const std::string saved = Services::Settings().GetText(StoredSettingsConst::ACTIVE_MINING_DONE_IDS);
    const auto ids = Split(saved, ',');
    return std::ranges::find(ids, std::to_string(id)) != ids.end();
}

}  // namespace harvale
