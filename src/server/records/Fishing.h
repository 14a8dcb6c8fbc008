#pragma once
/// Leaderboards and tournaments of the fishing game.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// A row of a leaderboard.
struct Leaderboard {
    int rank = 0, member_id = 0, score = 0;
    JsonValue tournament_id;
    DateTime at;
    int reward = 0;
    std::string farm_name;

    HARVALE_RECORD(Leaderboard, rank, member_id, score, tournament_id, at, reward, farm_name)
};

struct Tournament {
    int id = 0;  ///< 0 when there is no tournament
    std::string key, name, mode;
    int entryFee = 0;
    float pool = 0;
    std::vector<int> winnings;  ///< percent for each rank, of what is paid out
    std::string category;
    float houseCut = 0;  ///< percent of the pool that is not paid out
    int userLimit = 0;
    std::string startAt, endAt;
    bool completed = false;
    std::string currency, partner, extras;

    HARVALE_RECORD(Tournament, id, key, name, mode, entryFee, pool, winnings, category, houseCut, userLimit, startAt,
                   endAt, completed, currency, partner, extras)
};

struct TopScore {
    int member_id = 0, score = 0;

    HARVALE_RECORD(TopScore, member_id, score)
};

struct FishingLeaderboardType {
    std::vector<Leaderboard> leaderboard;
    Tournament tournament;
    TopScore topScore;
    int totalWinnings = 0;

    HARVALE_RECORD(FishingLeaderboardType, leaderboard, tournament, topScore, totalWinnings)
};

struct FishingLeaderboardData {
    FishingLeaderboardType bait, speed;
    float totalWinnings = 0;

    HARVALE_RECORD(FishingLeaderboardData, bait, speed, totalWinnings)
};

struct GameHistory {
    int rank = 0, member_id = 0, score = 0;
    DateTime at;
    JsonValue reward;
    std::string farm_name;

    HARVALE_RECORD(GameHistory, rank, member_id, score, at, reward, farm_name)
};

struct FishingTournamentHistoryData {
    std::vector<GameHistory> bait, speed;

    HARVALE_RECORD(FishingTournamentHistoryData, bait, speed)
};

struct SpeedFishingTournamentData {
    bool joined = false;
    Tournament tournament;

    HARVALE_RECORD(SpeedFishingTournamentData, joined, tournament)
};

struct Winner {
    int rank = 0, member_id = 0, reward = 0, score = 0;
    std::string farm_name;
    DateTime at;

    HARVALE_RECORD(Winner, rank, member_id, reward, score, farm_name, at)
};

struct FishingTournamentLeaderboardData {
    std::vector<Leaderboard> leaderboard;
    std::vector<Winner> winners;
    std::string currency;

    HARVALE_RECORD(FishingTournamentLeaderboardData, leaderboard, winners, currency)
};

/// A tournament in the list of private ones.
struct TournamentList {
    int id = 0;
    std::string key, name, mode;
    int entryFee = 0;
    float pool = 0;
    std::vector<int> winnings;  ///< percent for each rank, of what is paid out
    std::string currency;
    float houseCut = 0;  ///< percent of the pool that is not paid out
    int userLimit = 0;
    std::string startAt, endAt;
    bool completed = false;
    JsonValue partner, extras;

    HARVALE_RECORD(TournamentList, id, key, name, mode, entryFee, pool, winnings, currency, houseCut, userLimit,
                   startAt, endAt, completed, partner, extras)
};

struct FishingTournamentList {
    std::vector<TournamentList> tournamentList;

    HARVALE_RECORD(FishingTournamentList, tournamentList)
};

}  // namespace harvale
