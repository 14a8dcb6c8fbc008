#include "minigames/whackamole/UiManager.h"

#include <fmt/format.h>

#include "core/ImageLoadHelper.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "hud/sharing/SharePicture.h"
#include "hud/sharing/SharingText.h"
#include "minigames/hub/MiniGameType.h"
#include "minigames/whackamole/Mole.h"
#include "minigames/whackamole/MoleGameManager.h"
#include "server/HV_Requests.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(UiManager, RoundScreens, learnScreen1, learnScreen2, scoreAndTime, winPanel, losePanel,
                         timeUpPanel, pausePanel, scoreText, timerText, timeToWinText, pointsText, targetText, scoreBar,
                         timeDecTxt, pointIncTxt, greenColor, redColor, pointsColor, pointsColor2, highScoreShareImage,
                         playButton, turtorialButton, learnBtnNext, playButtonLearnScreen, shareButton, homeButton,
                         continueBtn, retryLosePanelButton, homeLosePanelButton, quitlostbutton, retryTimeUpPanelButton,
                         homeTimeUpPanelButton, backToFarmButton, pauseButton, resumeButton, pauseSceneQuitButton,
                         blinkTime, blinkInterval, blinkColor, isBlinking, winSeconds)

namespace {

constexpr Color black{0, 0, 0, 1}, white{1, 1, 1, 1};
constexpr double secondsUntilLost = 1.5;  // time for the explosion

}  // namespace

void UiManager::OnStart() {
    RoundScreens::OnStart();
    BindButtons();
    targetText->SetText(fmt::format("Target {}", MoleGameManager::instance()->targetScore));
    ImageLoadHelper::LoadImage(PictureOf(SocialSharingConst::CROP_HARVEST_EVENT, 1), highScoreShareImage, 300, true);
}

void UiManager::BindButtons() {
    const auto bind = [this](std::initializer_list<Ref<Button>> buttons, void (UiManager::*action)()) {
        for (const Ref<Button>& button : buttons) button->onClick.Add([this, action] { (this->*action)(); });
    };
    for (const Ref<Button>& start : {playButton, playButtonLearnScreen, retryLosePanelButton, retryTimeUpPanelButton}) {
        start->onClick.Add([this] {
            for (const Ref<Mole>& mole : World::Get().FindAll<Mole>()) mole->GoHome();  // moles of the last round
            return StartRound(MiniGameType::WAM);
        });
    }
    bind({turtorialButton}, &UiManager::ShowLearnScreen);
    bind({learnBtnNext}, &UiManager::ShowLearnScreen2);
    bind({homeButton, continueBtn, homeLosePanelButton, quitlostbutton, homeTimeUpPanelButton, pauseSceneQuitButton},
         &UiManager::ShowMainUi);
    bind({backToFarmButton}, &UiManager::BackToFarm);
    bind({shareButton}, &UiManager::shareScore);
    bind({pauseButton}, &UiManager::ShowGamePauseUi);
    bind({resumeButton}, &UiManager::ResumeGame);
}

// --- Screens ---------------------------------------------------------------------------------------------------------

void UiManager::ShowMainUi() {
    CancelCall(nextStep);
    MoleGameManager::instance()->ResetValues();
    RoundScreens::ShowMainUi();
}

void UiManager::ShowLearnScreen() {
    ShowOnly(learnScreen1);
}

void UiManager::ShowLearnScreen2() {
    ShowOnly(learnScreen2);
}

void UiManager::ShowGameProcessUi() {
    ShowOnly(scoreAndTime);
}

void UiManager::GamePause() {
    MoleGameManager::instance()->isPaused = true;
}

void UiManager::ShowGamePauseUi() {
    GamePause();
    pausePanel->SetActive(true);
}

void UiManager::ResumeGame() {
    MoleGameManager::instance()->isPaused = false;
    pausePanel->SetActive(false);
}

// --- During a round --------------------------------------------------------------------------------------------------

void UiManager::BeginRound() {
    StopRoutine(blinking);
    isBlinking = false;
    timerText->SetColor(black);
    MoleGameManager::instance()->isPaused = false;
    MoleGameManager::instance()->StartGame();
}

void UiManager::ScoreUpdate(int score) {
    scoreText->SetText(std::to_string(score));
    scoreBar->SetFillAmount(float(score) / float(MoleGameManager::instance()->targetScore));
}

void UiManager::UpdateTimer(float currentTime) {
    const int seconds = int(std::max(currentTime, 0.0F));
    timerText->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
    BlinkTimer(currentTime);
}

void UiManager::BlinkTimer(float currentTime) {
    if (isBlinking || currentTime > blinkTime) return;
    isBlinking = true;
    RestartRoutine(blinking, Blink());
}

Routine UiManager::Blink() {
    while (true) {
        timerText->SetColor(blinkColor);
        co_await Seconds(blinkInterval);
        timerText->SetColor(white);
        co_await Seconds(blinkInterval);
    }
}

void UiManager::ShowPopupMissTime(int seconds, Vec3 position) {
    StartRoutine(FloatUp(ShowChange(timeDecTxt, seconds, greenColor, redColor), position, 5, 1.5F));
}

void UiManager::ShowPopupMissPoints(int points, Vec3 position) {
    StartRoutine(FloatUp(ShowChange(pointIncTxt, points, pointsColor, pointsColor2), position, 10, 2));
}

Routine UiManager::FloatUp(Ref<Text> label, Vec3 from, float way, float seconds) {
    const Color color = label->color();
    for (float passed = 0; passed < seconds; passed += Clock::Get().FrameSeconds()) {
        const float share = passed / seconds;
        label->transform().SetPosition(from + Vec3(0, way * share, 0));
        label->SetColor(color.WithAlpha(std::min(3 * (1 - share), 1.0F)));
        co_await NextFrame();
    }
    GameObject::Destroy(Ref<GameObject>(label->object()));
}

// --- After a round ---------------------------------------------------------------------------------------------------

void UiManager::ShowSuccessPanel(float startingGameTime, float gameTimer) {
    winSeconds = int(startingGameTime) - int(gameTimer);
    timeToWinText->SetText(fmt::format("You completed the game in {} seconds", winSeconds));
    winPanel->SetActive(true);
    pausePanel->SetActive(false);
    const auto send = [score = std::to_string(MoleGameManager::instance()->score), seconds = std::to_string(winSeconds),
                       row = rowId] {
        return HV_Requests::instance()->PostWhackAMoleScoreData(score, seconds, row, tournament);
    };
    Run(ReportScore(send, "Whack A Mole", winPanel, timeToWinText));
}

void UiManager::ShowLosePanelCall() {
    pointsText->SetText(fmt::format("Your game ended at {} points", MoleGameManager::instance()->score));
    nextStep = CallLater(secondsUntilLost, [this] {
        losePanel->SetActive(true);
        pausePanel->SetActive(false);
    });
}

void UiManager::ShowTimeUpPanel() {
    timeUpPanel->SetActive(true);
}

void UiManager::shareScore() {
    SharePicture(
        highScoreShareImage,
        FillIn("WooHoo!! I just whacked all the moles in Harvale Whack-A-Mole game! \r\nHarvale! Join me and get "
               "farming on the #metaverse {site} #crypto #game",
               {}));
}

}  // namespace harvale
