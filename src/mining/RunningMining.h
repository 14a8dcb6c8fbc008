#pragma once
/// A running mining, made from one of three server records. Minings of different kinds may have the same id.

#include <optional>
#include <string>

#include "engine/text/DateTime.h"

namespace harvale {

struct ActiveHVXMiningData;
struct ActiveMiningData;
struct Conversion;

struct RunningMining {
    enum class Kind {
        V1_HVX_MINE,     ///< extracts become HVX
        V2_HVX_MINE,     ///< goods become HVX
        PRO_ASSET_MINE,  ///< an asset in one go
        ASSET_MINE,      ///< an asset stage by stage
    };
    static constexpr const char *ACTIVE = "active", *ACCEPTED = "accepted", *IN_PROGRESS = "in-progress";

    RunningMining() = default;
    explicit RunningMining(const ActiveHVXMiningData& mining);
    explicit RunningMining(const Conversion& mining);
    explicit RunningMining(const ActiveMiningData& mining);

    Kind kind = Kind::V1_HVX_MINE;
    int id = 0;
    std::string assetId;   ///< asset that is mined, or used up for HVX
    std::string status;    ///< `ACTIVE`: the next stage waits; `ACCEPTED`: a miner has it; or `IN_PROGRESS`
    std::string hvxType;   ///< "v1" or "v2", as the server calls it
    double hvx = 0;        ///< HVX that it pays out
    int count = 0;         ///< units that it has used up
    int currentStage = 0;  ///< the running stage, counted from 1; between two stages, how many are done
    int totalStage = 0;
    int hoursPerStage = 0;
    bool isJob = false;  ///< the next stage is posted as a job
    bool isPrivate = false;
    int jobId = 0;
    std::optional<DateTime> start, end;  ///< of the latest stage or whole mining; none if not begun

    bool IsSame(const RunningMining& other) const { return kind == other.kind && id == other.id; }
    bool IsHvx() const { return kind == Kind::V1_HVX_MINE || kind == Kind::V2_HVX_MINE; }
    int StagesLeft() const { return totalStage - currentStage; }

    int MinutesLeft() const;
    /// 0 to 1: exactly 1 when all is done.
    float Progress() const;
    bool IsDone() const { return status == IN_PROGRESS && Progress() == 1; }
    /// Seconds since the end of the last stage, negative before it. Only for assets that are mined in stages.
    double SecondsSinceItsEnd() const;

    struct Look {
        std::string name, imageUrl;
    };
    /// Name and picture of the asset or good. A good that is missing in its list is shown as HVX.
    Look WhatItShows() const;

private:
    void SetPeriod(const std::string& startText, const std::string& endText);
};

}  // namespace harvale
