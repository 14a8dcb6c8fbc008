// Fishing, seed drop and moles: turns and scores. What the scores win is in Tournaments.cpp.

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

std::string RestingText(int64_t seconds) {
    const int64_t minutes = (seconds + oneMinute - 1) / oneMinute;
    return fmt::format("Time for a break. Come back in {} minute{}!", minutes, minutes == 1 ? "" : "s");
}

/// Who begins a new round has heard how the last one was counted.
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
    turns.Set("left", LimitsOf(game)["max_no_games"]).Set("breakStart", "").Set("breakEnd", "");
    call.Me().Save("turns", turns);
    return Success({});
}

HttpReply OpenScore(Call& call) {
    const std::string game = call.Text("type");
    if (!IsGame(game)) return Refused("There is no such game.");
    Json turns = TurnsOf(call, game);
    const int64_t left = turns["left"].Integer() - 1;
    if (left < 0) return Refused(RestingText(GameTime::Read(turns["breakEnd"].Text()) - call.world.time.Now()));
    turns.Set("left", left);
    if (left == 0) {
        const int64_t breakSeconds = LimitsOf(game)["cooldown_time"].Integer() * oneMinute;
        turns.Set("breakStart", call.world.time.Text()).Set("breakEnd", call.world.time.Text(breakSeconds));
    }
    call.Me().Save("turns", turns);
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
    // Bubbles can take more points than the fish have brought.
    if (std::abs(numbers[0]) > highestScore) return std::nullopt;
    return hasSeconds ? Report{numbers[0], numbers[1], numbers[2]} : Report{numbers[0], 0, numbers[1]};
}

/// The first player has won some parts before the game came to this machine.
bool HasWonEarly(const Player& player, const Json& quest, const std::string& part) {
    const Json::List& early = quest["_won"].Items();
    return player.HasPast() &&
           std::any_of(early.begin(), early.end(), [&](const Json& known) { return known.Text() == part; });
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
                if (HasWonEarly(call.Me(), quest, part) || call.Me().Counter(won) > 0) continue;
                call.Me().Count(won);
                return part;
            }
        }
    }
    return Json();
}

/// The rules of the round's own competition decide whether it counts. A run counts once, and brings the same answer
/// whenever it is sent again.
HttpReply SaveScore(Call& call, const std::string& game, int64_t questGame, const Report& report) {
    Json row = call.Me().Find("openScore", call.Integer("rowId"));
    if (call.Has("rowId") && row["_game"].Text() != game) return Refused("There was no such round.");
    if (row.Has("_answer")) return Success(row["_answer"], thanks);  // the first one may have got lost
    const std::string problem = WhatForbidsScore(call, report.tournament);
    if (!problem.empty()) return Refused(problem);
    KeepScore(call, report.tournament, report.score, report.seconds);
    call.Me().Reward("game", game);
    const Json part = report.score > 0 ? WinQuestPart(call, questGame) : Json();
    const Json quest = {{"win", !part.IsNull()}, {"reward", part.Text()}};
    const Json answer = {{"isQuest", !part.IsNull()}, {"quest", quest}};
    if (!row.IsNull()) call.Me().Save("openScore", row.Set("_answer", answer));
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
