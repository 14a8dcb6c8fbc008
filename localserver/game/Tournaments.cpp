#include "localserver/game/Tournaments.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "localserver/base/SeedData.h"
#include "localserver/game/CatchUp.h"
#include "localserver/game/Handlers.h"

namespace localserver::games {
namespace {

constexpr size_t boardLength = 10;
constexpr int64_t roundsApart = 100;  ///< an id is the round's number times this, plus the tournament's id

// ---- The calendar ----

/// One of the rounds in which a tournament is held again and again.
struct Round {
    const Json* rules = nullptr;  ///< the tournament's row in games.json; null for an unknown id
    int64_t number = 0;

    const Json& Rule(std::string_view name) const { return (*rules)[name]; }
    int64_t Id() const { return number * roundsApart + Rule("id").Integer(); }
    int64_t Begin() const { return (Rule("_first").Integer() + number * Rule("_every").Integer()) * oneDay; }
    int64_t End() const { return Begin() + Rule("_days").Integer() * oneDay; }
    const std::string& Mode() const { return Rule("mode").Text(); }
    bool IsPrivate() const { return Rule("category").Text() == "private"; }
    Round Next(int64_t rounds = 1) const { return {rules, number + rounds}; }
};

const Json::List& Tournaments() {
    return SeedData("games")["tournaments"].Items();
}

/// The round that has begun last.
Round LatestRound(const World& world, const Json& rules) {
    const int64_t day = world.time.Now() / oneDay - rules["_first"].Integer();
    return {&rules, day / rules["_every"].Integer()};
}

Round PresentRound(const World& world, std::string_view key) {
    return LatestRound(world, SeedData("games")["tournaments"].ItemWhere("key", key));
}

Round RoundOf(int64_t id) {
    constexpr int64_t largestId = std::numeric_limits<int32_t>::max();
    if (id > largestId) return {};
    for (const Json& rules : Tournaments()) {
        if (rules["id"].Integer() == id % roundsApart) return {&rules, id / roundsApart};
    }
    return {};
}

bool IsOver(const World& world, const Round& round) {
    return world.time.Now() >= round.End();
}

bool IsRunning(const World& world, const Round& round) {
    return world.time.Now() >= round.Begin() && !IsOver(world, round);
}

Json AsTournament(const World& world, const Round& round) {
    Json tournament = Shown(*round.rules);
    tournament.Set("id", round.Id()).Set("completed", IsOver(world, round));
    const int64_t lastSecond = round.End() - 1;  // its date is the last day on which one can play
    return tournament.Set("startAt", GameTime::Write(round.Begin())).Set("endAt", GameTime::Write(lastSecond));
}

// ---- Who is where ----

struct Score {
    int64_t player = 0;
    int64_t score = 0;
    int64_t seconds = 0;
    std::string at;
};

bool IsBetter(const Score& a, const Score& b) {
    return a.score != b.score ? a.score > b.score : a.seconds < b.seconds;
}

/// A neighbour's score. Neighbours play in every round, now better, now worse.
Score NeighbourScore(const Round& round, const Json::List& cells) {
    const int64_t player = cells[0].Integer();
    const int64_t luck = (player * 5 + round.number * 3) % 9 - 4;
    const bool isAgainstTime = cells.size() > 2;
    return {player, cells[1].Integer() + (isAgainstTime ? 0 : 5 * luck), isAgainstTime ? cells[2].Integer() + luck : 0,
            GameTime::Write(round.Begin() + player * oneMinute)};
}

/// Scores of all players in this round, also after its end.
std::vector<Score> PlayedScores(World& world, const Round& round) {
    std::vector<Score> scores;
    for (const SqlRow& row :
         world.database.Run("SELECT player, json_extract(body, '$.score'), json_extract(body, '$.time_taken'), "
                            "json_extract(body, '$.at') FROM records WHERE kind IN ('score', 'pastScore') "
                            "AND json_extract(body, '$._round') = ? ORDER BY json_extract(body, '$.at'), player",
                            {round.Id()})) {
        scores.push_back({row.Integer(0), row.Integer(1), row.Integer(2), row.Text(3)});
    }
    return scores;
}

bool HasScore(const std::vector<Score>& scores, int64_t player) {
    return std::any_of(scores.begin(), scores.end(), [player](const Score& score) { return score.player == player; });
}

std::vector<Score> Standings(World& world, const Round& round) {
    std::vector<Score> scores = PlayedScores(world, round);
    for (const Json& row : SeedData("games")["scores"][round.Mode()].Items()) {
        const Score neighbour = NeighbourScore(round, row.Items());
        if (!HasScore(scores, neighbour.player)) scores.push_back(neighbour);
    }
    std::stable_sort(scores.begin(), scores.end(), IsBetter);
    scores.resize(std::min(scores.size(), boardLength));
    return scores;
}

/// `place` counts from 0.
int64_t PrizeOf(const Round& round, size_t place) {
    const Json::List& shares = round.Rule("winnings").Items();
    if (place >= shares.size()) return 0;
    const double pool = round.Rule("pool").Number() * (1 - round.Rule("houseCut").Number() / 100);
    return std::llround(pool * shares[place].Number() / 100);
}

std::string FarmName(World& world, int64_t player) {
    return Player(world, player).Only("farm")["name"].Text();
}

Json::List Leaderboard(World& world, const Round& round) {
    Json::List rows;
    for (const Score& score : Standings(world, round)) {
        rows.push_back({{"rank", int64_t(rows.size()) + 1},
                        {"member_id", score.player},
                        {"reward", PrizeOf(round, rows.size())},
                        {"score", score.score},
                        {"tournament_id", round.Id()},
                        {"farm_name", FarmName(world, score.player)},
                        {"time_taken", score.seconds},
                        {"at", score.at}});
    }
    return rows;
}

Json::List Winners(World& world, const Round& round) {
    Json::List winners = Leaderboard(world, round);
    winners.resize(std::min(winners.size(), round.Rule("winnings").Items().size()));
    return winners;
}

/// The player's best score ever. The first player's history from before the server's first start counts, too.
Json TopScore(const Player& player, const std::string& mode) {
    int64_t best = player.HasPast() ? SeedData("games")["best"][mode].Integer() : 0;
    for (const char* kind : {"score", "pastScore"}) {
        for (const Json& score : player.All(kind)) {
            if (score["_mode"].Text() == mode) best = std::max(best, score["score"].Integer());
        }
    }
    return {{"member_id", player.id()}, {"score", best}};
}

Json Board(Call& call, const Round& round) {
    return {{"leaderboard", Leaderboard(call.world, round)}, {"topScore", TopScore(call.Me(), round.Mode())}};
}

Json FishingBoard(Call& call, const Round& round) {
    Json board = Board(call, round);
    return board.Set("tournament", AsTournament(call.world, round))
        .Set("totalWinnings", int64_t(call.Me().Counter("won " + round.Mode())));
}

// ---- Taking part ----

bool HasJoined(const Player& player, const Round& round) {
    return !player.FindBy("joined", "_tournament", round.Id()).IsNull();
}

bool MayPlay(const Player& player, const Round& round) {
    return round.Rule("entryFee").Number() == 0 || HasJoined(player, round);
}

/// Lets the player join for the entry fee. Returns "", or what he lacks to pay it.
std::string Join(Call& call, const Round& round) {
    if (HasJoined(call.Me(), round)) return "";
    const Amounts fee{{round.Rule("currency").Text(), round.Rule("entryFee").Number()}};
    if (!call.Me().Spend(fee)) return call.Me().WhatIsMissing(fee);
    call.Me().Add("joined", {{"_tournament", round.Id()}});
    return "";
}

/// The running round, or while there is none, the one that comes next.
Round OpenRound(const World& world, const Json& rules) {
    const Round latest = LatestRound(world, rules);
    return IsOver(world, latest) ? latest.Next() : latest;
}

/// The code in a link's text, which consists of the code, "_" and who has shared it.
std::string CodeIn(const std::string& text) {
    return text.substr(0, text.find('_'));
}

Round AskedRound(const Call& call) {
    const Round round = RoundOf(call.Integer("id"));
    return round.rules && round.IsPrivate() ? round : Round{};
}

}  // namespace

int64_t RunningTournament(const World& world, std::string_view key) {
    return PresentRound(world, key).Id();
}

std::string WhatForbidsScore(Call& call, int64_t tournament) {
    const Round round = RoundOf(tournament);
    if (!round.rules || !IsRunning(call.world, round)) return "This tournament is over.";
    return MayPlay(call.Me(), round) ? "" : "Please join the tournament first.";
}

void KeepScore(Call& call, int64_t tournament, int64_t score, int64_t seconds) {
    const Round round = RoundOf(tournament);
    const Json best = call.Me().FindBy("score", "_round", tournament);
    const Score before{0, best["score"].Integer(), best["time_taken"].Integer(), ""};
    if (!best.IsNull() && !IsBetter({0, score, seconds, ""}, before)) return;
    if (!best.IsNull()) call.Me().Remove("score", best["id"].Integer());
    call.Me().Add("score", {{"_round", tournament},
                            {"_mode", round.Mode()},
                            {"score", score},
                            {"time_taken", seconds},
                            {"at", call.world.time.Text()}});
}

void CatchUp(World& world, Player& player) {
    for (const Json& score : player.All("score")) {
        const Round round = RoundOf(score["_round"].Integer());
        if (round.rules && !IsOver(world, round)) continue;
        player.Remove("score", score["id"].Integer());
        if (!round.rules) continue;
        Json past = player.Add("pastScore", score);
        const std::vector<Score> scores = Standings(world, round);
        const auto own =
            std::find_if(scores.begin(), scores.end(), [&](const Score& row) { return row.player == player.id(); });
        const double prize = double(PrizeOf(round, size_t(own - scores.begin())));
        player.Give({{round.Rule("currency").Text(), prize}});
        player.Count("won " + round.Mode(), prize);
        past.Set("_tournament", round.Rule("name")).Set("_prize", prize).Set("_currency", round.Rule("currency"));
        player.Save("pastScore", past.Set("_paidAt", GameTime::Write(round.End())));
    }
}

HttpReply GetFishingLeaders(Call& call) {
    const double winnings = call.Me().Counter("won bait") + call.Me().Counter("won speed");
    return Success({{"bait", FishingBoard(call, PresentRound(call.world, "BAIT"))},
                    {"speed", FishingBoard(call, PresentRound(call.world, "SPEED"))},
                    {"totalWinnings", winnings}});
}

HttpReply GetSeedDropLeaders(Call& call) {
    return Success(Board(call, PresentRound(call.world, "SEEDS")));
}

HttpReply GetMoleLeaders(Call& call) {
    return Success(Board(call, PresentRound(call.world, "MOLES")));
}

HttpReply GetFishingHistory(Call& call) {
    const auto lastWinners = [&](std::string_view key) {
        return Winners(call.world, PresentRound(call.world, key).Next(-1));
    };
    return Success({{"gameHistory", {{"bait", lastWinners("BAIT")}, {"speed", lastWinners("SPEED")}}}});
}

HttpReply GetSpeedTournament(Call& call) {
    const Round round = PresentRound(call.world, "SPEED");
    const std::string problem = call.Has("pay") ? Join(call, round) : "";
    if (!problem.empty()) return Refused(problem);
    return Success({{"joined", HasJoined(call.Me(), round)}, {"tournament", AsTournament(call.world, round)}});
}

/// Lists the private tournaments that are open to the player, and the last round of each one if he has played in it.
HttpReply GetTournaments(Call& call) {
    Json::List tournaments;
    for (const Json& rules : Tournaments()) {
        const Round open = OpenRound(call.world, rules);
        const Round last = open.Next(-1);
        if (!open.IsPrivate()) continue;
        if (MayPlay(call.Me(), open)) tournaments.push_back(AsTournament(call.world, open));
        if (HasScore(PlayedScores(call.world, last), call.Me().id()))
            tournaments.push_back(AsTournament(call.world, last));
    }
    return Success({{"tournamentList", tournaments}});
}

HttpReply JoinTournament(Call& call) {
    for (const Json& rules : Tournaments()) {
        const Round round = OpenRound(call.world, rules);
        if (!round.IsPrivate() || !IsSameWord(rules["key"].Text(), CodeIn(call.Text("code")))) continue;
        const std::string problem = Join(call, round);
        return problem.empty() ? Success({}) : Refused(problem);
    }
    return Refused("There is no tournament with this code.");
}

HttpReply CheckTournament(Call& call) {
    const Round round = AskedRound(call);
    if (!round.rules || IsOver(call.world, round)) return Refused("This tournament is over.");
    if (!IsRunning(call.world, round)) return Refused("This tournament hasn't begun yet.");
    return MayPlay(call.Me(), round) ? Success({}) : Refused("Please join the tournament first.");
}

HttpReply GetTournamentLeaders(Call& call) {
    const Round round = AskedRound(call);
    if (!round.rules) return Refused("There is no such tournament.");
    const Json::List winners = IsOver(call.world, round) ? Winners(call.world, round) : Json::List();
    return Success(
        {{"leaderboard", Leaderboard(call.world, round)}, {"winners", winners}, {"currency", round.Rule("currency")}});
}

}  // namespace localserver::games
