// Fishing, seed drop and moles: turns, scores, leaderboards and tournaments.

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "localserver/base/SeedData.h"
#include "localserver/game/Handlers.h"

namespace localserver::games {
namespace {

constexpr int64_t kBoardLength = 10;
constexpr int64_t kHighestScore = 100000;

const Json& Data() {
    return SeedData("games");
}

// ---- Turns: some games in a row, then a break that the token can end ----

bool IsGame(const std::string& game) {
    return game == "bait" || game == "seed" || game == "wam";
}

const Json& LimitsOf(const std::string& game) {
    return SeedData("launch")["settings"]["minigame_cooldown"][game];
}

/// The player's turns in a game; full again once the break is over.
Json TurnsOf(Call& call, const std::string& game) {
    const Json full = {{"_game", game}, {"left", LimitsOf(game)["max_no_games"]}, {"breakStart", ""}, {"breakEnd", ""}};
    Json turns = call.Me().FindBy("turns", "_game", game);
    if (turns.IsNull()) return call.Me().Add("turns", full);
    const std::string& end = turns["breakEnd"].Text();
    if (end.empty() || end > call.world.time.Text()) return turns;
    turns.Set("left", full["left"]).Set("breakStart", "").Set("breakEnd", "");
    call.Me().Save("turns", turns);
    return turns;
}

Json ShownTurns(Call& call, const std::string& game) {
    const Json turns = TurnsOf(call, game);
    return {{"max", LimitsOf(game)["max_no_games"]},       {"current", turns["left"]},
            {"buy_hvx", LimitsOf(game)["buyout_amt_hvx"]}, {"enabled", LimitsOf(game)["enabled"]},
            {"cooldownStart", turns["breakStart"]},        {"cooldownEnd", turns["breakEnd"]}};
}

}  // namespace

HttpReply GetCooldowns(Call& call) {
    return Success(
        {{"bait", ShownTurns(call, "bait")}, {"wam", ShownTurns(call, "wam")}, {"seed", ShownTurns(call, "seed")}});
}

HttpReply BuyCooldown(Call& call) {
    const std::string game = call.Text("type");
    if (!IsGame(game)) return Refused("There is no such game.");
    Json turns = TurnsOf(call, game);
    if (turns["left"].Integer() > 0) return Refused("You have turns left.");
    const Amounts price{{"hvx", LimitsOf(game)["buyout_amt_hvx"].Number()}};
    if (!call.Me().Spend(price)) return Refused(call.Me().WhatIsMissing(price));
    turns.Set("left", LimitsOf(game)["max_no_games"]).Set("breakStart", "").Set("breakEnd", "");
    call.Me().Save("turns", turns);
    return Success({});
}

HttpReply OpenScore(Call& call) {
    const std::string game = call.Text("type");
    if (!IsGame(game)) return Refused("There is no such game.");
    Json turns = TurnsOf(call, game);
    const int64_t left = turns["left"].Integer() - 1;
    if (left < 0) return Refused("Time for a break. Come back later!");
    turns.Set("left", left);
    if (left == 0) {
        const int64_t breakSeconds = LimitsOf(game)["cooldown_time"].Integer() * kMinute;
        turns.Set("breakStart", call.world.time.Text()).Set("breakEnd", call.world.time.Text(breakSeconds));
    }
    call.Me().Save("turns", turns);
    const Json row = call.Me().Add("openScore", {{"_game", game}});
    return Success({{"rowId", row["id"]}});
}

// ---- Scores ----

namespace {

struct Report {
    int64_t score = 0;
    int64_t seconds = 0;
    int64_t tournament = 0;
};

/// "score:seconds:tournament", or "score" and "score:tournament" for fishing.
std::optional<Report> ReadReport(Call& call, bool hasSeconds) {
    const std::optional<std::string> text = call.world.reportKey.Decipher(call.Text("data"));
    if (!text) return std::nullopt;
    std::vector<int64_t> numbers;
    for (size_t begin = 0; begin <= text->size();) {
        const size_t end = std::min(text->find(':', begin), text->size());
        int64_t number = 0;
        std::from_chars(text->data() + begin, text->data() + end, number);
        numbers.push_back(number);
        begin = end + 1;
    }
    numbers.resize(3);
    if (numbers[0] < 0 || numbers[0] > kHighestScore) return std::nullopt;
    return hasSeconds ? Report{numbers[0], numbers[1], numbers[2]} : Report{numbers[0], 0, numbers[1]};
}

/// Every second round of a quest's game wins the next part that it hides.
Json WinQuestPart(Call& call, int64_t game) {
    const std::string rounds = fmt::format("quest rounds {}", game);
    call.Me().Count(rounds);
    if (int64_t(call.Me().Counter(rounds)) % 2 != 1) return Json();
    for (const Json& quest : Data()["quests"]["quests"].Items()) {
        for (const Json& place : quest["games"].Items()) {
            if (place["mini_game_id"].Integer() != game) continue;
            for (const auto& [part, details] : place["extras"].Members()) {
                const std::string won = fmt::format("quest part {} {}", quest["id"].Integer(), part);
                const Json::List& early = quest["_won"].Items();
                const bool isWonEarly =
                    std::any_of(early.begin(), early.end(), [&](const Json& known) { return known.Text() == part; });
                if (isWonEarly || call.Me().Counter(won) > 0) continue;
                call.Me().Count(won);
                return part;
            }
        }
    }
    return Json();
}

HttpReply SaveScore(Call& call, const std::string& board, const std::string& game, int64_t questGame,
                    const Report& report) {
    if (call.Has("rowId")) {
        const Json row = call.Me().Find("openScore", call.Integer("rowId"));
        if (row["_game"].Text() != game) return Refused("This round has been counted already.");
        call.Me().Remove("openScore", row["id"].Integer());
    }
    call.Me().Add(
        "score",
        {{"_board", board}, {"score", report.score}, {"time_taken", report.seconds}, {"at", call.world.time.Text()}});
    call.Me().Reward("game", game);
    const Json part = report.score > 0 ? WinQuestPart(call, questGame) : Json();
    const Json quest = {{"win", !part.IsNull()}, {"reward", part.Text()}};
    return Success({{"isQuest", !part.IsNull()}, {"quest", quest}}, "Well played!");
}

}  // namespace

HttpReply PostFishingScore(Call& call) {
    const std::optional<Report> report = ReadReport(call, false);
    if (!report) return Refused("We can't read this score.");
    const int64_t tournament = report->tournament;
    const bool isDaily = tournament == 0 || tournament == Data()["bait"]["id"].Integer();
    const std::string board = isDaily                                         ? "bait"
                              : tournament == Data()["speed"]["id"].Integer() ? "speed"
                                                                              : fmt::format("cup {}", tournament);
    return SaveScore(call, board, "bait", 1, *report);
}

HttpReply PostMoleScore(Call& call) {
    const std::optional<Report> report = ReadReport(call, true);
    return report ? SaveScore(call, "wam", "wam", 2, *report) : Refused("We can't read this score.");
}

HttpReply PostSeedDropScore(Call& call) {
    const std::optional<Report> report = ReadReport(call, true);
    return report ? SaveScore(call, "seed", "seed", 3, *report) : Refused("We can't read this score.");
}

// ---- Leaderboards ----

namespace {

struct Score {
    int64_t player = 0;
    int64_t score = 0;
    int64_t seconds = 0;
    std::string at;
};

bool IsBetter(const Score& a, const Score& b) {
    return a.score != b.score ? a.score > b.score : a.seconds < b.seconds;
}

/// The player's best round; without one, the best from before the game came to this machine (0 on a new farm).
Score OwnBest(Call& call, const std::string& board) {
    Score best{call.Me().id(), 0, 0, call.world.time.Text(-kDay)};
    if (call.Me().Counter("total_jobs") > 0) best.score = Data()["best"][board].Integer();
    for (const Json& row : call.Me().All("score")) {
        if (row["_board"].Text() != board) continue;
        const Score score{call.Me().id(), row["score"].Integer(), row["time_taken"].Integer(), row["at"].Text()};
        if (IsBetter(score, best)) best = score;
    }
    return best;
}

std::string FarmName(Call& call, int64_t player) {
    return Player(call.world, player).FindBy("farm", "player", player)["name"].Text();
}

Json::List Rows(Call& call, const std::string& board, const Json& neighbours) {
    std::vector<Score> scores;
    for (const Json& row : neighbours.Items()) {
        const Json::List& cells = row.Items();
        scores.push_back({cells[0].Integer(), cells[1].Integer(), cells.size() > 2 ? cells[2].Integer() : 0,
                          call.world.time.Text(-int64_t(scores.size() + 1) * 5 * kHour)});
    }
    const Score own = OwnBest(call, board);
    if (own.score > 0) scores.push_back(own);
    std::stable_sort(scores.begin(), scores.end(), IsBetter);
    if (int64_t(scores.size()) > kBoardLength) scores.resize(size_t(kBoardLength));
    const Json::List& rewards = Data()["rewards"].Items();
    Json::List rows;
    for (const Score& score : scores) {
        const size_t place = rows.size();
        rows.push_back({{"rank", int64_t(place) + 1},
                        {"member_id", score.player},
                        {"reward", place < rewards.size() ? rewards[place].Integer() : 0},
                        {"score", score.score},
                        {"farm_name", FarmName(call, score.player)},
                        {"time_taken", score.seconds},
                        {"at", score.at}});
    }
    return rows;
}

Json TopScore(Call& call, const std::string& board) {
    return {{"member_id", call.Me().id()}, {"score", OwnBest(call, board).score}};
}

HttpReply MiniGameBoard(Call& call, const std::string& board) {
    return Success({{"leaderboard", Rows(call, board, Data()["scores"][board])}, {"topScore", TopScore(call, board)}});
}

Json FishingBoard(Call& call, const std::string& board) {
    return {{"leaderboard", Rows(call, board, Data()["scores"][board])},
            {"tournament", call.world.Filled(Data()[board])},
            {"topScore", TopScore(call, board)},
            {"totalWinnings", int64_t(call.Me().Counter("won " + board))}};
}

Json::List PastWinners(Call& call, const std::string& board) {
    Json::List winners;
    for (const Json& row : Data()["history"][board].Items()) {
        const Json::List& cells = row.Items();
        winners.push_back({{"rank", cells[2]},
                           {"member_id", cells[0]},
                           {"score", cells[1]},
                           {"at", call.world.time.Text(-kDay)},
                           {"reward", cells[3]},
                           {"farm_name", FarmName(call, cells[0].Integer())}});
    }
    std::stable_sort(winners.begin(), winners.end(),
                     [](const Json& a, const Json& b) { return a["rank"].Integer() < b["rank"].Integer(); });
    return winners;
}

}  // namespace

HttpReply GetFishingLeaders(Call& call) {
    const double winnings = call.Me().Counter("won bait") + call.Me().Counter("won speed");
    return Success(
        {{"bait", FishingBoard(call, "bait")}, {"speed", FishingBoard(call, "speed")}, {"totalWinnings", winnings}});
}

HttpReply GetSeedDropLeaders(Call& call) {
    return MiniGameBoard(call, "seed");
}

HttpReply GetMoleLeaders(Call& call) {
    return MiniGameBoard(call, "wam");
}

HttpReply GetFishingHistory(Call& call) {
    return Success({{"gameHistory", {{"bait", PastWinners(call, "bait")}, {"speed", PastWinners(call, "speed")}}}});
}

// ---- Tournaments ----

namespace {

bool HasJoined(Call& call, int64_t tournament) {
    return !call.Me().FindBy("joined", "_tournament", tournament).IsNull();
}

/// "" once the player is in.
std::string Join(Call& call, const Json& tournament) {
    const int64_t id = tournament["id"].Integer();
    if (HasJoined(call, id)) return "";
    const Amounts fee{{tournament["currency"].Text(), tournament["entryFee"].Number()}};
    if (!call.Me().Spend(fee)) return call.Me().WhatIsMissing(fee);
    call.Me().Add("joined", {{"_tournament", id}});
    return "";
}

Json Tournament(Call& call, std::string_view member, const std::string& value) {
    for (const Json& row : Data()["tournaments"].Items()) {
        const std::string known = row[member].Scalar();
        const bool isIt = std::equal(known.begin(), known.end(), value.begin(), value.end(), [](char a, char b) {
            return std::toupper(uint8_t(a)) == std::toupper(uint8_t(b));
        });
        if (isIt) return call.world.Filled(row);
    }
    return Json();
}

}  // namespace

HttpReply GetSpeedTournament(Call& call) {
    const Json tournament = call.world.Filled(Data()["speed"]);
    const std::string problem = call.Has("pay") ? Join(call, tournament) : "";
    if (!problem.empty()) return Refused(problem);
    return Success({{"joined", HasJoined(call, tournament["id"].Integer())}, {"tournament", tournament}});
}

HttpReply GetTournaments(Call& call) {
    Json::List tournaments;
    for (const Json& row : Data()["tournaments"].Items()) {
        const bool isOpen = row["entryFee"].Number() == 0;
        if (isOpen || HasJoined(call, row["id"].Integer())) tournaments.push_back(call.world.Filled(row));
    }
    return Success({{"tournamentList", tournaments}});
}

HttpReply JoinTournament(Call& call) {
    const Json tournament = Tournament(call, "key", call.Text("code"));
    if (tournament.IsNull()) return Refused("There is no tournament with this code.");
    const std::string problem = Join(call, tournament);
    return problem.empty() ? Success({}) : Refused(problem);
}

HttpReply CheckTournament(Call& call) {
    const Json tournament = Tournament(call, "id", call.Text("id"));
    if (tournament.IsNull()) return Refused("This tournament is over.");
    const bool mayPlay = tournament["entryFee"].Number() == 0 || HasJoined(call, tournament["id"].Integer());
    return mayPlay ? Success({}) : Refused("Please join the tournament first.");
}

HttpReply GetTournamentLeaders(Call& call) {
    const Json tournament = Tournament(call, "id", call.Text("id"));
    if (tournament.IsNull()) return Refused("This tournament is over.");
    const std::string board = "cup " + tournament["id"].Scalar();
    Json::List rows;
    for (Json row : Rows(call, board, Data()["scores"]["bait"])) {
        rows.push_back(row.Set("tournament_id", tournament["id"]));
    }
    return Success({{"leaderboard", rows}, {"winners", Json::List()}, {"currency", tournament["currency"]}});
}

}  // namespace localserver::games
