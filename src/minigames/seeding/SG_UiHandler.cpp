/*
 * Turns button taps into screens and calls to the game, and draws what the game reports back.
 * BindButtons wires the buttons once at the start. SeedingGameManager keeps the round's state and
 * calls in here to show seeds, time and result, while this class runs down the timer images and
 * tells the manager when the beam or the speed-up is over. pauseBool is shared with SG_Timer:
 * while it is set, both the clock and these images stand still.
 */
#include "minigames/seeding/SG_UiHandler.h"

#include <fmt/format.h>

#include "core/SeedingAudioManager.h"
#include "engine/base/Clock.h"
#include "minigames/hub/MiniGameType.h"
#include "minigames/seeding/SeedingGameDrone.h"
#include "minigames/seeding/SeedingGameManager.h"
#include "server/HV_Requests.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SG_UiHandler, RoundScreens, onboardScreen1, onboardScreen2, onboardScreen3, gameProcessUi,
                         gamePausePanel, resultWinUi, resultLostUi, seedCountTxt, timerTxt, winningMsgTxt, timeIncTxt,
                         greenColor, redColor, seedBar, seedTouchCDImage, targetCDImage, speedupCDImage, startBtn,
                         learnBtn, backBtn, onboard1ContinueBtn, onboard2ContinueBtn, onboardDoneBtn, pauseBtn,
                         pauseExitBtn, pauseResumeBtn, targetBtn, speedupBtn, continueBtn, playAgainBtn, ExitBtn,
                         restartBtn, pauseBool)

namespace {

constexpr const char* winningMessage = "You've planted all the {} seeds in {}!";
constexpr float floatSeconds = 2, solidSeconds = 0.5F, floatWay = 100;  // for labels such as "+3", which float up

/// Empties the image a bit more in each frame, so that it takes this many seconds in all. True once it is empty.
bool RunOut(Image& image, float seconds) {
    image.SetFillAmount(image.FillAmount() - Clock::Get().FrameSeconds() / seconds);
    return image.FillAmount() <= 0;
}

// 45 gives "45 sec ", 75 gives "1m 15s".
std::string TimeText(int seconds) {
    return seconds < 60 ? fmt::format("{} sec ", seconds) : fmt::format("{}m {}s", seconds / 60, seconds % 60);
}

}  // namespace

void SG_UiHandler::OnStart() {
    RoundScreens::OnStart();
    BindButtons();
}

void SG_UiHandler::BindButtons() {
    const auto show = [this](const Ref<Button>& button, const Ref<GameObject>& screen) {
        // The screen is captured by value, since the reference parameter is gone by the time of
        // the tap.
        button->onClick.Add([this, screen] { ShowOnly(screen); });
    };
    show(learnBtn, onboardScreen1);
    show(onboard1ContinueBtn, onboardScreen2);
    show(onboard2ContinueBtn, onboardScreen3);
    show(onboardDoneBtn, mainUi);
    for (const Ref<Button>& start : {startBtn, restartBtn, playAgainBtn}) {
        start->onClick.Add([this] {
            SeedingGameManager::instance()->ClearPlants();  // plants of the last round
            return StartRound(MiniGameType::SEED);
        });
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

void SG_UiHandler::ShowMainUi() {
    SeedingGameManager::instance()->ResetWinStreak();
    pauseBool = false;
    RoundScreens::ShowMainUi();
}

void SG_UiHandler::PauseGame() {
    // The round no longer counts as running while the plants sprout after a win, so that sequence
    // can't be paused.
    if (!SeedingGameManager::instance()->IsGameRunning()) return;
    pauseBool = true;
    gamePausePanel->SetActive(true);
    SeedingGameDrone::instance()->PauseSeed();
    // The paused clock no longer calls UpdateTimeUi, so the sound stays off until the game goes
    // on.
    SeedingAudioManager::instance()->Stop(SeedingAudioManager::SEEDING_TIME_RUNNING_OUT_SOUND);
}

void SG_UiHandler::ResumeGame() {
    pauseBool = false;
    gamePausePanel->SetActive(false);
    SeedingGameDrone::instance()->UnPauseSeed();
}

void SG_UiHandler::PausedExit() {
    // Must come first: it also stops an ending under way, for a seed in the air may have won the
    // round during the pause, and its result would otherwise replace the main screen.
    SeedingGameManager::instance()->LeaveGame();
    ShowMainUi();
}

// --- During a round --------------------------------------------------------------------------------------------------

void SG_UiHandler::BeginRound() {
    pauseBool = false;  // a seed dropped before a pause may have won the round during it
    SeedingGameManager::instance()->StartGame(rowId);
}

void SG_UiHandler::OnFrame() {
    if (pauseBool) return;
    const Ref<SeedingGameManager> game = SeedingGameManager::instance();
    // Only a display: SG_TapToSeed checks the cool-down against its own time stamps.
    RunOut(*seedTouchCDImage, game->GetSeedDropCoolDownTime());
    // The flag is tested first, so the image runs down only while the beam is on, and the frame
    // that empties it switches the beam off.
    if (game->IsTargetActivated() && RunOut(*targetCDImage, game->GetTargetDuration())) game->TargetDeactivate();
    if (game->IsSpeedUpActivated() && RunOut(*speedupCDImage, game->GetSpeedUpDuration())) game->SpeedUpDeactivate();
}

void SG_UiHandler::updateSeedCount(int planted, int target) {
    seedCountTxt->SetText(fmt::format("{}/{}", planted, target));
    // Without the casts, integer division would keep the bar at 0 until the target is reached;
    // with them, 3 of 12 gives 0.25.
    seedBar->SetFillAmount(float(planted) / float(target));
}

void SG_UiHandler::ShowTimeInc(int timeInc) {
    // FloatUp destroys its label at the end, so it must not be given the template itself.
    StartRoutine(FloatUp(ShowChange(timeIncTxt, timeInc, greenColor, redColor)));
}

Routine SG_UiHandler::FloatUp(Ref<Text> label) {
    const Color color = label->color();
    const Vec2 from = label->rect().AnchoredPosition();
    for (float passed = 0; passed < floatSeconds; passed += Clock::Get().FrameSeconds()) {
        label->rect().SetAnchoredPosition(from + Vec2(0, floatWay * passed / floatSeconds));
        // Solid for the first 0.5 seconds, then fading over the other 1.5: after 1.25 seconds the
        // alpha is 1 - 0.75 / 1.5 = 0.5.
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
    winningMsgTxt->SetText(fmt::format(fmt::runtime(winningMessage), game->GetSeedTargetCount(), TimeText(seconds)));
    // The values are copied here, so the request carries this round's numbers whenever it is sent.
    // The target serves as the score because ClaimSeed ends the round at exactly that seed.
    const auto send = [score = std::to_string(game->GetSeedTargetCount()), seconds = std::to_string(seconds),
                       row = game->GetGameRowId()] {
        return HV_Requests::instance()->PostSeedDropScoreData(score, seconds, row, tournament);
    };
    Run(ReportScore(send, "Seed Drop", resultWinUi, winningMsgTxt));
}

}  // namespace harvale
