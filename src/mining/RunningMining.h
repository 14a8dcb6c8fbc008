#pragma once
/// A mining that runs, whichever of the server's records tells of it. Minings of different kinds may have the same id.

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
    std::string assetId;   ///< that is made, or used up for HVX
    std::string status;    ///< `ACTIVE`: the next stage waits; `ACCEPTED`: a miner has it; or `IN_PROGRESS`
    std::string hvxType;   ///< "v1" or "v2", as the server calls it
    double hvx = 0;        ///< that it pays out
    int count = 0;         ///< units that it has used up
    int currentStage = 0;  ///< the running one from 1, or how many are done
    int totalStage = 0;
    int hoursPerStage = 0;
    bool isJob = false;  ///< the next stage is posted as a job
    bool isPrivate = false;
    int jobId = 0;
    std::optional<DateTime> start, end;  ///< of the running stage, or of all; none: not begun, or unreadable

    bool IsSame(const RunningMining& other) const { return kind == other.kind && id == other.id; }
    bool IsHvx() const { return kind == Kind::V1_HVX_MINE || kind == Kind::V2_HVX_MINE; }
    int StagesLeft() const { return totalStage - currentStage; }

    /// Whole ones.
    int MinutesLeft() const;
    /// 0 to 1: exactly 1 when all is done.
    float Progress() const;
    bool IsDone() const { return status == IN_PROGRESS && Progress() == 1; }
    /// Of an asset that is mined stage by stage. Below 0 before all is done.
    double SecondsSinceItsEnd() const;

    struct Look {
        std::string name, imageUrl;
    };
    /// Of the asset, or of the good. A good that its list lacks, or no longer has, shows what it brings.
    Look WhatItShows() const;

private:
    void TakePeriod(const std::string& startText, const std::string& endText);
};

}  // namespace harvale
