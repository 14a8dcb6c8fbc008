#include "minigames/seeding/SG_UiHandler.h"

#include <fmt/format.h>

#include "core/PopupPanel.h"
#include "core/SeedingAudioManager.h"
#include "engine/base/Clock.h"
#include "engine/base/ScopedFlag.h"
#include "minigames/hub/MiniGameType.h"
#include "minigames/hub/WayToFarm.h"
#include "minigames/seeding/SeedingGameDrone.h"
#include "minigames/seeding/SeedingGameManager.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "server/records/MiniGames.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SG_UiHandler, Component, mainUi, onboardScreen1, onboardScreen2, onboardScreen3,
                         loadingUIPanel, countDownPanel, gameProcessUi, gamePausePanel, resultWinUi, resultLostUi,
                         loader, questWinningPopup, countDownTxt, seedCountTxt, timerTxt, winningMsgTxt, timeIncTxt,
                         greenColor, redColor, seedBar, seedTouchCDImage, targetCDImage, speedupCDImage, startBtn,
                         learnBtn, backBtn, onboard1ContinueBtn, onboard2ContinueBtn, onboardDoneBtn, pauseBtn,
                         pauseExitBtn, pauseResumeBtn, targetBtn, speedupBtn, continueBtn, playAgainBtn, ExitBtn,
                         restartBtn, pauseBool, timeRemaining, rowId)

namespace {

constexpr const char* WINNING_MSG = "You've planted all the {} seeds in {}!";
constexpr float countDownFrom = 4;  // the first second passes while 3 shows
constexpr double secondsOfStart = 1;
constexpr float floatSeconds = 2, solidSeconds = 0.5F, floatWay = 100;  // of a change of the clock
constexpr int tournament = 1;

/// What runs out in so many seconds. True at its end.
bool RunOut(Image& image, float seconds) {
    image.SetFillAmount(image.FillAmount() - Clock::Get().FrameSeconds() / seconds);
    return image.FillAmount() <= 0;
}

std::string TimeText(int seconds) {
    return seconds < 60 ? fmt::format("{} sec ", seconds) : fmt::format("{}m {}s", seconds / 60, seconds % 60);
}

}  // namespace

void SG_UiHandler::OnStart() {
    BindButtons();
    ShowMainUi();
    if (LoadGameData::exists()) LoadGameData::instance()->DisableLoadingPage();
}

void SG_UiHandler::BindButtons() {
    const auto show = [this](const Ref<Button>& button, const Ref<GameObject>& screen) {
        button->onClick.Add([this, screen] { ShowOnly(screen); });
    };
    show(learnBtn, onboardScreen1);
    show(onboard1ContinueBtn, onboardScreen2);
    show(onboard2ContinueBtn, onboardScreen3);
    show(onboardDoneBtn, mainUi);
    for (const Ref<Button>& start : {startBtn, restartBtn, playAgainBtn}) {
        start->onClick.Add([this] { Run(OpenLoadingUIPanel()); });
    }
    for (const Ref<Button>& home : {continueBtn, ExitBtn}) home->onClick.Add([this] { ShowMainUi(); });
    pauseBtn->onClick.Add([this] { PauseGame(); });
    pauseResumeBtn->onClick.Add([this] { ResumeGame(); });
    pauseExitBtn->onClick.Add([this] { PausedExit(); });
    targetBtn->onClick.Add([] { SeedingGameManager::instance()->TargetActivate(); });
    speedupBtn->onClick.Add([] { SeedingGameManager::instance()->SpeedUpActivate(); });
    backBtn->onClick.Add([this] { BackToFarm(); });
}

// --- Screens ---------------------------------------------------------------------------------------------------------

void SG_UiHandler::ShowOnly(Ref<GameObject> screen) {
    for (const Ref<GameObject>& other : {mainUi, onboardScreen1, onboardScreen2, onboardScreen3, loadingUIPanel,
                                         countDownPanel, gameProcessUi, gamePausePanel, resultWinUi, resultLostUi}) {
        other->SetActive(other == screen);
    }
}

void SG_UiHandler::ShowMainUi() {
    SeedingGameManager::instance()->ResetWinStreak();
    StopRoutine(countingDown);
    pauseBool = false;
    ShowOnly(mainUi);
}

void SG_UiHandler::PauseGame() {
    if (!SeedingGameManager::instance()->IsGameRunning()) return;
    pauseBool = true;
    gamePausePanel->SetActive(true);
    SeedingGameDrone::instance()->PauseSeed();
    SeedingAudioManager::instance()->Stop(SeedingAudioManager::SEEDING_TIME_RUNNING_OUT_SOUND);
}

void SG_UiHandler::ResumeGame() {
    pauseBool = false;
    gamePausePanel->SetActive(false);
    SeedingGameDrone::instance()->UnPauseSeed();
}

void SG_UiHandler::PausedExit() {
    SeedingGameManager::instance()->LeaveGame();
    ShowMainUi();
}

void SG_UiHandler::BackToFarm() {
    ShowOnly({});
    GoBackToFarm();
}

// --- Before a round --------------------------------------------------------------------------------------------------

Task<> SG_UiHandler::OpenLoadingUIPanel() {
    if (isRegistering) co_return;
    const ScopedFlag registering(isRegistering);
    rowId = 0;
    isCountDownDue = true;
    ShowOnly(loadingUIPanel);
    const auto reply = co_await HV_Requests::instance()->PostMinigameInitScore(MiniGameType::SEED);
    if (!HasObject()) co_return;
    if (!reply.success) {
        ShowFailure(reply);
        co_return ShowMainUi();
    }
    rowId = reply.result.value_or(0);
    startCountDown();
}

void SG_UiHandler::startCountDown() {
    if (!std::exchange(isCountDownDue, false)) return;
    ShowOnly(countDownPanel);
    RestartRoutine(countingDown, CountDown());
}

Routine SG_UiHandler::CountDown() {
    timeRemaining = countDownFrom;
    while ((timeRemaining -= Clock::Get().FrameSeconds()) >= 1) {
        countDownTxt->SetText(std::to_string(int(timeRemaining)));
        co_await NextFrame();
    }
    countDownTxt->SetText("START!");
    co_await Seconds(secondsOfStart);
    co_await Until([this] { return !isRegistering; });
    pauseBool = false;  // the last seed may have won a paused round
    SeedingGameManager::instance()->StartGame(rowId);
}

// --- During a round --------------------------------------------------------------------------------------------------

void SG_UiHandler::OnFrame() {
    if (pauseBool) return;
    const Ref<SeedingGameManager> game = SeedingGameManager::instance();
    RunOut(*seedTouchCDImage, game->GetSeedDropCoolDownTime());
    if (game->IsTargetActivated() && RunOut(*targetCDImage, game->GetTargetDuration())) game->TargetDeactivate();
    if (game->IsSpeedUpActivated() && RunOut(*speedupCDImage, game->GetSpeedUpDuration())) game->SpeedUpDeactivate();
}

void SG_UiHandler::updateSeedCount(int planted, int target) {
    seedCountTxt->SetText(fmt::format("{}/{}", planted, target));
    seedBar->SetFillAmount(float(planted) / float(target));
}

void SG_UiHandler::ShowTimeInc(int timeInc) {
    const Ref<GameObject> copy =
        GameObject::Clone(timeIncTxt->object(), Ref<GameObject>(timeIncTxt->object().parent()));
    const Ref<Text> label = copy->GetComponent<Text>();
    label->SetText((timeInc > 0 ? "+" : "") + std::to_string(timeInc));
    label->SetColor(timeInc > 0 ? greenColor : redColor);
    copy->SetActive(true);
    StartRoutine(FloatUp(label));
}

Routine SG_UiHandler::FloatUp(Ref<Text> label) {
    const Color color = label->color();
    const Vec2 from = label->rect().AnchoredPosition();
    for (float passed = 0; passed < floatSeconds; passed += Clock::Get().FrameSeconds()) {
        label->rect().SetAnchoredPosition(from + Vec2(0, floatWay * passed / floatSeconds));
        label->SetColor(color.WithAlpha(1 - Clamp01((passed - solidSeconds) / (floatSeconds - solidSeconds))));
        co_await NextFrame();
    }
    GameObject::Destroy(Ref<GameObject>(label->object()));
}

// --- After a round ---------------------------------------------------------------------------------------------------

void SG_UiHandler::ShowResultUi(bool isWin) {
    ShowOnly(isWin ? resultWinUi : resultLostUi);
    if (!isWin) return;
    const Ref<SeedingGameManager> game = SeedingGameManager::instance();
    const int seconds = game->GetOverallTargetTimeInSec() - game->GetTimeLeftInSec();
    winningMsgTxt->SetText(fmt::format(fmt::runtime(WINNING_MSG), game->GetSeedTargetCount(), TimeText(seconds)));
    Run(PostSeedDropLeaderBoardScore(std::to_string(game->GetSeedTargetCount()), std::to_string(seconds),
                                     game->GetGameRowId()));
}

Task<> SG_UiHandler::PostSeedDropLeaderBoardScore(std::string score, std::string timeTaken, int playedRow) {
    loader->SetActive(true);
    const auto reply = co_await HV_Requests::instance()->PostSeedDropScoreData(score, timeTaken, playedRow, tournament);
    if (!HasObject()) co_return;
    loader->SetActive(false);
    if (!reply.success) {
        PopupPanel::instance()->SetMessage("Seed Drop Tournament Score ::\n " + reply.statusMessage,
                                           PopupMessageType::FAILURE);
    } else if (reply.result && reply.result->isQuest && reply.result->quest.win) {
        resultWinUi->SetActive(false);
        questWinningPopup->Open(reply.result->quest.reward, [this] { ShowMainUi(); });
    }
}

}  // namespace harvale
