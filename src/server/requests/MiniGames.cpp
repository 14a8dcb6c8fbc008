/*
 * Reports mini-game scores and reads cooldowns and leaderboards. PostMinigameInitScore yields a
 * row id, which the caller passes on to the score call of the game. The score calls pack their
 * values into one text separated by colons and share PostScore, which encrypts that text before it
 * builds the request. The other calls are plain rows.
 */
#include "server/records/MiniGames.h"

#include "engine/base/Log.h"
#include "server/SecureMessage.h"
#include "server/requests/Rows.h"

namespace harvale {
namespace {

/// Encrypts the score and sends it. Without a row number there is no "rowId".
Reply<MiniGameScoreResult> PostScore(ServerUrl url, std::string score, int rowId, std::string runLog = "") {
    // The parameters are held by value because this is a coroutine: the callers pass temporaries,
    // such as the result of fmt::format, which are gone once the caller returns, while this may
    // still be waiting.
    const std::optional<std::string> report = co_await SecureMessage::Encrypt(score);
    // A score that can't be encrypted is not posted at all. The caller sees an ordinary failure.
    if (!report) co_return ResponseOf<MiniGameScoreResult>{Response::Failure()};
    RequestFields form{{"data", *report}};
    if (rowId != 0) form.push_back({"rowId", rowId});
    // Only the fishing game passes a run log. It travels as a field of its own, outside the
    // encrypted report.
    if (!runLog.empty()) form.push_back({"log", runLog});
    Log::Plain(">>>>>>>>>encryptedStatus>>>>>>{}", *report);
    const ResponseOf<MiniGameScoreResult> reply = co_await Ask<MiniGameScoreResult>(Post(url, form), {});
    co_return reply;
}

}  // namespace

// --- Scores ----------------------------------------------------------------------------------------------------------

Reply<int> HV_Requests::PostMinigameInitScore(const std::string& miniGameType) {
    // The answer is a bare number at "data.rowId", hence int in place of a record.
    return Ask<int>(Post(HV_Api::postMiniGameInitScore, {{"type", miniGameType}}),
                    {.payload = "data.rowId", .success = "Init score successfully!", .needsData = true});
}

Reply<MiniGameScoreResult> HV_Requests::PostFishingScoreData(
    const std::vector<FishingGameDataLog>& fishingGameDataLogList, const std::string& tournamentScore, int rowId,
    int tournamentId) {
    // The tournament is appended only if there is one: score "120" in tournament 7 becomes
    // "120:7", without a tournament it stays "120".
    const std::string tournament = tournamentId == 0 ? "" : fmt::format(":{}", tournamentId);
    return PostScore(HV_Api::postFishingScoreUrl, tournamentScore + tournament, rowId,
                     Encode(fishingGameDataLogList).ToJson());
}

Reply<MiniGameScoreResult> HV_Requests::PostSeedDropScoreData(const std::string& score, const std::string& timetaken,
                                                              int rowId, int tournamentId) {
    // Unlike the fishing score, this text has three parts in every case: score "50", time "30" and
    // no tournament give "50:30:0".
    return PostScore(HV_Api::postSeedDropScoreUrl, fmt::format("{}:{}:{}", score, timetaken, tournamentId), rowId);
}

Reply<MiniGameScoreResult> HV_Requests::PostWhackAMoleScoreData(const std::string& score, const std::string& timetaken,
                                                                int rowId, int tournamentId) {
    return PostScore(HV_Api::postWhackamoleScoreUrl, fmt::format("{}:{}:{}", score, timetaken, tournamentId), rowId);
}

// --- Limits and leaderboards -----------------------------------------------------------------------------------------

Reply<MiniGameCooldownList> HV_Requests::GetMiniGameCooldownData() {
    return Ask<MiniGameCooldownList>(Get(HV_Api::getMiniGameCooldownUrl),
                                     {.success = "Get minigame cooldown data success!"});
}

Task<Response> HV_Requests::BuyMinigameCooldown(const std::string& miniGameType) {
    // Takes the same "type" field as PostMinigameInitScore and returns no record; the new cooldown
    // has to be read with GetMiniGameCooldownData.
    return Ask(Post(HV_Api::postMiniGameCooldownBuytUrl, {{"type", miniGameType}}),
               {.success = "Bought minigame cooldown successfully!"});
}

Reply<MiniGameLeaderboardData> HV_Requests::GetSeedDropLeaderBoardData() {
    return Ask<MiniGameLeaderboardData>(Get(HV_Api::getSeedDropLeaderboardUrl),
                                        {.list = "leaderboard", .success = "Get Seeding LeaderBoard Result success!"});
}

Reply<MiniGameLeaderboardData> HV_Requests::GetWhackAMoleLeaderboardData() {
    // Same record and list name as for the seed drop board; only the address and the log text tell
    // the two apart.
    return Ask<MiniGameLeaderboardData>(Get(HV_Api::getWhackamoleLeaderboardUrl),
                                        {.list = "leaderboard", .success = "Get wam LeaderBoard Result success!"});
}

}  // namespace harvale
