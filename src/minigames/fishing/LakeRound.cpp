#include "core/Cover.h"
#include "core/PopupPanel.h"
#include "core/constants/FeatureIdConst.h"
#include "engine/base/Clock.h"
#include "engine/base/ScopedFlag.h"
#include "minigames/fishing/GameDataLogs.h"
#include "minigames/fishing/HookThrow.h"
#include "minigames/fishing/LakeUi.h"
#include "minigames/fishing/MiningJobFishingTask.h"
#include "minigames/hub/QuestWinningPopup.h"
#include "minigames/hub/ShowPopup.h"
#include "minigames/hub/TurnSignPanel.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

using GameType = FishingPointManager::FishingGameType;

constexpr const char* SUCCESS_MSG = "You reached the target in {}";
constexpr const char* SCORE_MSG = "Your score is {} Points!";

}  // namespace

// --- The beginning ---------------------------------------------------------------------------------------------------

void LakeUi::StartGame() {
    if (!isPreparing) Run(PrepareGame());
}

Task<> LakeUi::PrepareGame() {
    const ScopedFlag preparing(isPreparing);
    GameDataLogs::instance()->ResetGameLogsData();
    TakeConfig();
    if (!LoadGameData::instance()->IsFeatureEnabledForCurrentPlatform(FeatureIdConst::FEATURE_FISHING_GAME)) {
        co_return ShowPopup(platformMaintenancePanel);
    }
    rowId = 0;
    if (FishingPointManager::instance()->fishingGameType == GameType::BAIT_TOURNAMENT) {
        const bool isRegistered = co_await RegisterRun();
        if (!isRegistered) co_return;
    }
    HookThrow::instance()->EnableDisableHookCollider(true);
    const Ref<FishingPointManager> round = FishingPointManager::instance();
    round->StopGame();
    round->UpdateTaskTargetPoints();
    round->ResetGame();
    ShowRound();
}

/// What the server has set for this way of fishing. Leaderboards that came meanwhile may have shown another one.
void LakeUi::TakeConfig() {
    const Ref<FishingPointManager> round = FishingPointManager::instance();
    const FishingConfig& config = *round->fishingConfig;
    round->reelSpeedSmall = config.reelSpeedsmall;
    round->reelSpeedMed = config.reelSpeedemed;
    round->reelSpeedLarge = config.reelSpeedlarge;
    round->bonusFactor = config.bonusFactor;
    round->bonusSmall = config.bonusSmall;
    round->bonusMed = config.bonusMed;
    round->bonusLarge = config.bonusLarge;
}

/// False when there will be no round.
Task<bool> LakeUi::RegisterRun() {
    const Cover cover(loader);
    const auto reply = co_await HV_Requests::instance()->PostMinigameInitScore(MiniGameType::BAIT);
    if (!reply.success) ShowFailure(reply);
    if (!HasObject()) co_return false;
    if (reply.success) rowId = reply.result.value_or(0);
    if (!reply.success) BackToLobby();
    co_return reply.success;
}

void LakeUi::ShowRound() {
    const Ref<FishingPointManager> round = FishingPointManager::instance();
    fishingGameHomePanel->SetActive(false);
    AnimateStartTimer();
    backToFarmButton->object().SetActive(false);
    pauseFishingGameButton->object().SetActive(true);
    pauseFishingGameButton->SetInteractable(true);
    scoreDetailsHolder->SetActive(true);
    baitDetailsHolder->SetActive(!round->isReelLevelMax);
    swapPanels(1);
    EnablePullUi();
    UpdateScore(round->totalPoints);
    ShowTimeLeft(round->GetGameTimeLimit());
    timeLimitTxt->SetText("of " + ClockText(round->GetGameTimeLimit()));
    InitCaughtFishDetails();
}

void LakeUi::AnimateStartTimer() {
    RestartRoutine(countdown, CountDown());
    startCountDownTimerPanel->SetActive(true);
}

/// Each number grows, stays a moment and shrinks.
Routine LakeUi::CountDown() {
    constexpr float speed = 6;  // sizes a second
    constexpr double restingSeconds = 0.6;
    const auto show = [this](float size) { startTimerTextRectTransform->transform().SetLocalScale(Clamp01(size)); };
    for (int number = 3; number >= 0; --number) {
        startTimerText->SetText(number == 0 ? "START!" : std::to_string(number));
        float size = 0.1F;
        for (show(size); size < 1; show(size)) {
            co_await NextFrame();
            size += speed * Clock::Get().FrameSeconds();
        }
        co_await Seconds(restingSeconds);
        for (; size > 0; show(size)) {
            co_await NextFrame();
            size -= speed * Clock::Get().FrameSeconds();
        }
    }
    co_await NextFrame();
    startCountDownTimerPanel->SetActive(false);
    FishingPointManager::instance()->StartGame();
}

void LakeUi::StopRound() {
    StopRoutine(countdown);
    startCountDownTimerPanel->SetActive(false);
    FishingPointManager::instance()->StopGame();
}

void LakeUi::PlayAgain() {
    ShowPopup(successPanel, false);
    StartGame();
}

// --- The end ---------------------------------------------------------------------------------------------------------

void LakeUi::WireResults() {
    for (const Ref<Button>& button : {continueBtn, closeBtn, retryScorePanelExitBtn, pausePanelExitButton}) {
        OnTap(button, &LakeUi::Restart);
    }
    OnTap(playAgain, &LakeUi::PlayAgain);
    OnTap(timeupPanelExitButton, &LakeUi::BackToFarm);
    OnTap(tryAgain, &LakeUi::BackToLobby);
    retryScorePanelPostBtn->onClick.Add([this] { Run(PostFishingTournamentScore(scoreText->text())); });
}

void LakeUi::EndGame(bool playerWon, const std::string& finishTime) {
    HookThrow::instance()->EnableDisableHookCollider(false);
    ShowPopup(fishDisplay, false);
    const Ref<FishingPointManager> round = FishingPointManager::instance();
    if (MiningJobFishingTask::isTask) return MiningJobFishingTask::instance()->TaskResultProcess(playerWon);
    if (round->isFishingTournament) {
        if (playerWon) Run(PostFishingTournamentScore(scoreText->text()));
    } else if (playerWon) {
        successMsgTxt->SetText(round->isTargetScore ? fmt::format(SUCCESS_MSG, finishTime)
                                                    : fmt::format(SCORE_MSG, scoreText->text()));
        ShowPopup(successPanel);
        ShowSuccessButtons();
    } else {
        SetTimeUpMessage(finishTime);
        ShowPopup(timeupPanel);
    }
}

void LakeUi::SetTimeUpMessage(const std::string& finishTime) {
    timeUpMessage->SetText(
        fmt::format("You scored {} points in {}", FishingPointManager::instance()->totalPoints, finishTime));
}

void LakeUi::ShowSuccessButtons() {
    const bool isTrial = FishingPointManager::instance()->fishingGameType == GameType::SPEED_TRIAL;
    continueBtn->object().SetActive(!isTrial);
    joinTournamentBtn->object().SetActive(isTrial);
    closeBtn->object().SetActive(isTrial);
}

/// Also sends it once more after a failure: the same row and the same turns.
Task<> LakeUi::PostFishingTournamentScore(std::string score) {
    if (isPosting) co_return;
    const ScopedFlag posting(isPosting);
    const Ref<GameDataLogs> logs = GameDataLogs::instance();
    if (!logs->islogAdded) logs->AddGameTurnLogs();
    successMsgTxt->SetText(fmt::format(SCORE_MSG, score));
    ShowPopup(retryScorePanel, false);
    ShowPopup(successPanel);
    ShowSuccessButtons();
    const Cover cover(loader);
    const auto reply = co_await HV_Requests::instance()->PostFishingScoreData(
        logs->fishingGameDataLogList, score, rowId, FishingPointManager::instance()->tournamentId);
    if (!HasObject()) co_return;
    if (!reply.success) co_return ShowScoreNotPosted(score, reply.statusMessage);
    areBoardsFresh = false;
    if (reply.result && reply.result->isQuest && reply.result->quest.win) {
        ShowPopup(successPanel, false);
        questWinningPopup->Open(reply.result->quest.reward, [this] { Restart(); });
    }
}

void LakeUi::ShowScoreNotPosted(const std::string& score, const std::string& reason) {
    PopupPanel::instance()->SetMessage("Fishing Tournament Score ::\n " + reason, PopupMessageType::FAILURE);
    ShowPopup(successPanel, false);
    retryPanelText->SetText(fmt::format(SCORE_MSG, score) +
                            "\nCould not post score due to network error\nPlease click \"Retry\" to post.");
    ShowPopup(retryScorePanel);
}

}  // namespace harvale
