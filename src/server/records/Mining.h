#pragma once
/// Mining of HVX and of assets, jobs and the player's own miner. Times are the server's texts.

#include <cmath>
#include <string>
#include <vector>

#include "engine/json/Fields.h"
#include "server/records/Conversion.h"

namespace harvale {

struct ActiveHVXMiningData {
    int id = 0;
    std::string assetId;  ///< what the mining uses up
    double amount = 0;    ///< HVX that the mining gives
    std::string status;
    std::string type;  ///< "v1" uses up extracts, "v2" crafted goods
    int count = 0;     ///< units used up
    std::string created_at, end_at;

    HARVALE_RECORD(ActiveHVXMiningData, id, assetId, amount, status, type, count, created_at, end_at)
};

struct ActiveHVXMiningStatusList {
    std::vector<ActiveHVXMiningData> hvxMinings;

    HARVALE_RECORD(ActiveHVXMiningStatusList, hvxMinings)
};

struct MineJobDetails {
    int stageTime = 0;    ///< hours
    Decimal stageFee;     ///< HVX for a hired miner
    double mineTime = 0;  ///< hours of all stages

    /// Number of games to win: one for each stage.
    double GameCount() const { return stageTime > 0 ? std::ceil(mineTime / stageTime) : 0; }

    HARVALE_RECORD(MineJobDetails, stageTime, stageFee, mineTime)
};

struct MineableAssetRequirementData {
    std::string id;  ///< "en", "hvx" or "time"
    double required = 0;

    HARVALE_RECORD(MineableAssetRequirementData, id, required)
};

/// An asset that is mined in stages.
struct MineableAssetData {
    std::string asset_id, asset_name, icon_url;
    MineJobDetails details;
    std::vector<MineableAssetRequirementData> requirement_list;

    /// The required amount of `id`; 0 when the list lacks it.
    double GetRequiredAmountById(std::string_view id) const {
        for (const MineableAssetRequirementData& requirement : requirement_list) {
            if (requirement.id == id) return requirement.required;
        }
        return 0;
    }

    HARVALE_RECORD(MineableAssetData, asset_id, asset_name, icon_url, details, requirement_list)
};

struct ActiveMiningData {
    int id = 0, jobId = 0;
    std::string status;  ///< "active", "accepted" (a miner has taken the job) or "in-progress"
    int week = 0;
    double network_difficulty = 0, time_required = 0;
    int total_stage = 0, current_stage = 0;
    int time_req_per_stage = 0;  ///< hours
    std::string updated_at;      ///< start of the stage
    std::string end_at;          ///< end of the stage
    std::string asset_id;
    bool isPrivate = false;
    bool isJob = false;  ///< the stage is posted as a job

    HARVALE_RECORD(ActiveMiningData, id, jobId, status, week, network_difficulty, time_required, total_stage,
                   current_stage, time_req_per_stage, updated_at, end_at, asset_id, isPrivate, isJob)
};

/// A job on the job board.
struct MiningJobsData {
    int id = 0;
    std::string createdAt, updatedAt;
    int stageTime = 0;  ///< hours
    double stageFee = 0;
    int mineId = 0, currentStage = 0;
    std::string status, jobCode, acceptedAt;
    int player = 0;    ///< who posted the job
    int workerId = 0;  ///< who accepted the job

    HARVALE_RECORD(MiningJobsData, id, createdAt, updatedAt, stageTime, stageFee, mineId, currentStage, status, jobCode,
                   acceptedAt, player, workerId)
};

/// A stage under way.
struct MiningJobsStatusData {
    int id = 0;  ///< passed to the server with the stage's result
    std::string createdAt, updatedAt, status;
    int week = 0;
    double networkDifficulty = 0, timeRequired = 0;
    int totalStage = 0, currentStage = 0, stageTime = 0;
    std::string endAt;
    int player = 0;

    HARVALE_RECORD(MiningJobsStatusData, id, createdAt, updatedAt, status, week, networkDifficulty, timeRequired,
                   totalStage, currentStage, stageTime, endAt, player)
};

/// The player's own miner.
struct MiningAvatarStatusData {
    std::string status;
    bool isAvailable = false;  ///< `status` is "in-active"
    std::string endAt;

    HARVALE_RECORD(MiningAvatarStatusData, status, isAvailable, endAt)
};

struct MiningHistory {
    double stageFee = 0;  ///< HVX earned or spent
    int mineId = 0;
    std::string date, farmName;
    std::string activity;  ///< the asset mined

    HARVALE_RECORD(MiningHistory, stageFee, mineId, date, farmName, activity)
};

struct MiningHistoryList {
    std::vector<MiningHistory> history;
    int page = 0, limit = 0;

    HARVALE_RECORD(MiningHistoryList, history, page, limit)
};

}  // namespace harvale
