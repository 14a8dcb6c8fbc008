/*
 * Opening the panel selects the bait fishing tab and starts three requests that run side by side.
 * Each one waits for its reply, then fills its own boards or reports the failure on them, so one
 * failed request leaves the other boards alone. The fishing reply serves two boards at once.
 */
#include "minigames/leaderboards/MiniGamesLeaderboard.h"

#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "server/records/Fishing.h"
#include "server/records/MiniGames.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MiniGamesLeaderboard, Panel, baitFishingTab, baitFishing, speedFishing, seedDrop, whackAMole)

namespace {

constexpr int rowsWanted = 10;

/// Returns whether the request has succeeded. Shows a failure on the boards, and as a toast while the panel is open.
bool HasCome(const Response& reply, std::initializer_list<Ref<GameBoard>> boards) {
    if (reply.success) return true;
    // Callers test HasObject() first, so the panel still exists when its instance is used here.
    if (MiniGamesLeaderboard::instance()->isOpened) ShowFailure("Leaderboard", reply);
    for (const Ref<GameBoard>& board : boards) board->Fail();
    return false;
}

}  // namespace

void MiniGamesLeaderboard::OnOpened() {
    baitFishingTab->Set(true);
    Run(GetLeaderBoardData());
    Run(GetSeedingLeaderBoardData());
    Run(GetWhackAMoleLeaderBoardData());
}

Task<> MiniGamesLeaderboard::GetLeaderBoardData() {
    const auto reply = co_await HV_Requests::instance()->GetFishingLeaderBoardData(rowsWanted);
    // The panel may have been destroyed during the wait. HasObject() has to come first, because
    // the boards handed to HasCome are members of the panel.
    if (!HasObject() || !HasCome(reply, {baitFishing, speedFishing})) co_return;
    baitFishing->Show(reply.result->bait.leaderboard, reply.result->bait.topScore.member_id);
    speedFishing->Show(reply.result->speed.leaderboard, reply.result->speed.topScore.member_id);
}

Task<> MiniGamesLeaderboard::GetSeedingLeaderBoardData() {
    const auto reply = co_await HV_Requests::instance()->GetSeedDropLeaderBoardData();
    if (!HasObject() || !HasCome(reply, {seedDrop})) co_return;
    seedDrop->Show(reply.result->leaderboard, reply.result->topScore.member_id);
}

Task<> MiniGamesLeaderboard::GetWhackAMoleLeaderBoardData() {
    const auto reply = co_await HV_Requests::instance()->GetWhackAMoleLeaderboardData();
    if (!HasObject() || !HasCome(reply, {whackAMole})) co_return;
    whackAMole->Show(reply.result->leaderboard, reply.result->topScore.member_id);
}

}  // namespace harvale
