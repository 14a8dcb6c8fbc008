#include "mining/RunningMining.h"

#include <algorithm>

#include "core/HV_Timer.h"
#include "engine/text/Numbers.h"
#include "server/records/Mining.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/CraftableGoods.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

int WholeMinutes(const DateTime& from, const DateTime& to) {
    return int(Truncate((to - from).Minutes()));
}

}  // namespace

RunningMining::RunningMining(const ActiveHVXMiningData& mining)
    : kind(mining.type == "v1" ? Kind::V1_HVX_MINE : Kind::V2_HVX_MINE),
      id(mining.id),
      assetId(mining.assetId),
      status(mining.status),
      hvxType(mining.type),
      hvx(mining.amount),
      count(mining.count) {
    SetPeriod(mining.created_at, mining.end_at);
}

RunningMining::RunningMining(const Conversion& mining)
    : kind(Kind::PRO_ASSET_MINE),
      id(mining.id),
      assetId(mining.asset),
      status(mining.state),
      hoursPerStage(mining.time) {
    SetPeriod(mining.createdAt, mining.endAt);
}

RunningMining::RunningMining(const ActiveMiningData& mining)
    : kind(Kind::ASSET_MINE),
      id(mining.id),
      assetId(mining.asset_id),
      status(mining.status),
      currentStage(mining.current_stage),
      totalStage(mining.total_stage),
      hoursPerStage(mining.time_req_per_stage),
      isJob(mining.isJob),
      isPrivate(mining.isPrivate),
      jobId(mining.jobId) {
    SetPeriod(mining.updated_at, mining.end_at);
}

void RunningMining::SetPeriod(const std::string& startText, const std::string& endText) {
    start = HV_Timer::ServerDate(startText);
    end = HV_Timer::ServerDate(endText);
}

// --- How far it is ---------------------------------------------------------------------------------------------------

int RunningMining::MinutesLeft() const {
    if (!start || !end) return 0;
    return std::max(WholeMinutes(*start, *end) - WholeMinutes(*start, HV_Timer::instance()->GetCurrentTime()), 0);
}

float RunningMining::Progress() const {
    const bool isStaged = kind == Kind::ASSET_MINE && totalStage > 0;
    if (isStaged && status != IN_PROGRESS) return std::clamp(float(currentStage) / float(totalStage), 0.F, 1.F);
    if (!start || !end) return 0;
    const int total = WholeMinutes(*start, *end);
    const float ofPeriod = total > 0 ? 1 - float(std::min(MinutesLeft(), total)) / float(total) : 1;
    if (kind != Kind::ASSET_MINE) return ofPeriod;
    return isStaged ? std::clamp((ofPeriod + float(currentStage - 1)) / float(totalStage), 0.F, 1.F) : 0;
}

double RunningMining::SecondsSinceItsEnd() const {
    const bool isLastStage = kind == Kind::ASSET_MINE && status == IN_PROGRESS && StagesLeft() <= 0;
    return end && isLastStage ? HV_Timer::instance()->GetActivityTimeConsumedInSec(*end) : -1;
}

// --- What it shows ---------------------------------------------------------------------------------------------------

RunningMining::Look RunningMining::WhatItShows() const {
    const bool isGood = kind == Kind::V2_HVX_MINE;
    if (isGood) {
        for (const HVXMiningGood& good : *LoadGameData::instance()->GetCraftableItemConfig()) {
            if (good.assetId == assetId) return {good.assetName, good.iconUrl};
        }
    }
    const std::string shown = isGood ? AssetIds::HVX : assetId;
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(shown);
    return asset ? Look{asset->name, asset->image} : Look{shown, ""};
}

}  // namespace harvale
