// Fishing, seed drop and moles: turns, scores, and the parts of quests that rounds win. Prizes are in Tournaments.cpp.

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cstdlib>

#include "localserver/base/SeedData.h"
#include "localserver/game/Handlers.h"
#include "localserver/game/Tournaments.h"

namespace localserver::games {
namespace {

constexpr int64_t highestScore = 100000;
constexpr const char* thanks = "Well played!";

const Json& Data() {
    return SeedData("games");
}

// ---- Turns: some games in a row, which all come back after a break. The token can end it ----

bool IsGame(const std::string& game) {
    return game == "bait" || game == "seed" || game == "wam";
}

const Json& LimitsOf(const std::string& game) {
    return SeedData("launch")["settings"]["minigame_cooldown"][game];
}

/// The end of the break, which begins with the last round, also when turns are left.
int64_t BreakEnd(const Json& turns) {
    return GameTime::Read(turns["_playedAt"].Text()) +
           LimitsOf(turns["_game"].Text())["cooldown_time"].Integer() * oneMinute;
}

/// The player's turns in a game; full again once the break is over.
Json TurnsOf(Call& call, const std::string& game) {
    Json turns = call.Me().FindBy("turns", "_game", game);
    if (turns.IsNull()) turns = call.Me().Add("turns", {{"_game", game}});
    if (call.world.time.Now() >= BreakEnd(turns)) turns.Set("left", LimitsOf(game)["max_no_games"]);
    return turns;
}

Json ShownTurns(Call& call, const std::string& game) {
    const Json turns = TurnsOf(call, game);
    const bool isResting = turns["left"].Integer() == 0;
    return {{"max", LimitsOf(game)["max_no_games"]},
            {"current", turns["left"]},
            {"buy_hvx", LimitsOf(game)["buyout_amt_hvx"]},
            {"enabled", LimitsOf(game)["enabled"]},
            {"cooldownStart", isResting ? turns["_playedAt"].Text() : ""},
            {"cooldownEnd", isResting ? GameTime::Write(BreakEnd(turns)) : ""}};
}

std::string RestingText(int64_t seconds) {
    const int64_t minutes = (seconds + oneMinute - 1) / oneMinute;
    return fmt::format("Time for a break. Come back in {} minute{}!", minutes, minutes == 1 ? "" : "s");
}

/// Forgets the game's counted rounds, whose replies are no longer needed for a retry.
void ForgetCounted(Player& player, const std::string& game) {
    for (const Json& row : player.All("openScore")) {
        if (row["_game"].Text() == game && row.Has("_answer")) player.Remove("openScore", row["id"].Integer());
    }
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
    call.Me().Save("turns", turns.Set("left", LimitsOf(game)["max_no_games"]));
    return Success({});
}

HttpReply OpenScore(Call& call) {
    const std::string game = call.Text("type");
    if (!IsGame(game)) return Refused("There is no such game.");
    Json turns = TurnsOf(call, game);
    const int64_t left = turns["left"].Integer();
    if (left == 0) return Refused(RestingText(BreakEnd(turns) - call.world.time.Now()));
    call.Me().Save("turns", turns.Set("left", left - 1).Set("_playedAt", call.world.time.Text()));
    ForgetCounted(call.Me(), game);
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

/// Reads an encrypted score: "score:seconds:tournament", or "score" and "score:tournament" for fishing.
std::optional<Report> ReadReport(Call& call, bool hasSeconds) {
    const std::optional<std::string> text = call.world.reportKey.DecryptText(call.Text("data"));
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
    // May be negative: bubbles can take more points than fish bring.
    if (std::abs(numbers[0]) > highestScore) return std::nullopt;
    return hasSeconds ? Report{numbers[0], numbers[1], numbers[2]} : Report{numbers[0], 0, numbers[1]};
}

/// True for a quest's part that the data files list as won by the first player before the server's first start.
bool HasWonEarly(const Player& player, const Json& quest, const std::string& part) {
    const Json::List& early = quest["_won"].Items();
    return player.HasPast() &&
           std::any_of(early.begin(), early.end(), [&](const Json& known) { return known.Text() == part; });
}

/// Counts a round of a game. Every second round wins the next part of a quest that the game hides; null without one.
Json WinQuestPart(Call& call, int64_t game) {
    const std::string rounds = fmt::format("quest rounds {}", game);
    call.Me().Count(rounds);
    if (int64_t(call.Me().Counter(rounds)) % 2 != 1) return Json();
    for (const Json& quest : Data()["quests"]["quests"].Items()) {
        for (const Json& place : quest["games"].Items()) {
            if (place["mini_game_id"].Integer() != game) continue;
            for (const auto& [part, details] : place["extras"].Members()) {
                const std::string won = fmt::format("quest part {} {}", quest["id"].Integer(), part);
                if (HasWonEarly(call.Me(), quest, part) || call.Me().Counter(won) > 0) continue;
                call.Me().Count(won);
                return part;
            }
        }
    }
    return Json();
}

/// The log of the round's throws; "" without any. Rounds of speed fishing and of private tournaments have no row before
/// their score comes, so their logs tell them apart.
std::string LogOf(const Call& call) {
    const std::string log = call.Text("log");
    return log == "[]" ? "" : log;
}

Json RowOf(Call& call) {
    if (call.Has("rowId")) return call.Me().Find("openScore", call.Integer("rowId"));
    const std::string log = LogOf(call);
    return log.empty() ? Json() : call.Me().FindBy("openScore", "_log", log);
}

/// Keeps the last round's reply for a retry.
void KeepAnswer(Call& call, const std::string& game, Json row, const Json& answer) {
    if (!row.IsNull()) return call.Me().Save("openScore", row.Set("_answer", answer));
    if (LogOf(call).empty()) return;
    ForgetCounted(call.Me(), game);
    call.Me().Add("openScore", {{"_game", game}, {"_log", LogOf(call)}, {"_answer", answer}});
}

/// Saves a round's score, if its tournament allows that. A round counts once: sent again, it gets the same reply.
HttpReply SaveScore(Call& call, const std::string& game, int64_t questGame, const Report& report) {
    const Json row = RowOf(call);
    if (call.Has("rowId") && row["_game"].Text() != game) return Refused("There was no such round.");
    if (row.Has("_answer")) return Success(row["_answer"], thanks);  // the first reply may have got lost
    const std::string problem = WhatForbidsScore(call, report.tournament);
    if (!problem.empty()) return Refused(problem);
    KeepScore(call, report.tournament, report.score, report.seconds);
    call.Me().Reward("game", game);
    const Json part = report.score > 0 ? WinQuestPart(call, questGame) : Json();
    const Json quest = {{"win", !part.IsNull()}, {"reward", part.Text()}};
    const Json answer = {{"isQuest", !part.IsNull()}, {"quest", quest}};
    KeepAnswer(call, game, row, answer);
    return Success(answer, thanks);
}

}  // namespace

HttpReply PostFishingScore(Call& call) {
    std::optional<Report> report = ReadReport(call, false);
    if (!report) return Refused("We can't read this score.");
    if (report->tournament == 0) report->tournament = RunningTournament(call.world, "BAIT");
    return SaveScore(call, "bait", 1, *report);
}

HttpReply PostMoleScore(Call& call) {
    std::optional<Report> report = ReadReport(call, true);
    if (!report) return Refused("We can't read this score.");
    report->tournament = RunningTournament(call.world, "MOLES");
    return SaveScore(call, "wam", 2, *report);
}

HttpReply PostSeedDropScore(Call& call) {
    std::optional<Report> report = ReadReport(call, true);
    if (!report) return Refused("We can't read this score.");
    report->tournament = RunningTournament(call.world, "SEEDS");
    return SaveScore(call, "seed", 3, *report);
}

}  // namespace localserver::games
