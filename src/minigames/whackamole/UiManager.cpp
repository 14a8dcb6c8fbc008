#include "minigames/whackamole/UiManager.h"

#include <fmt/format.h>

#include "core/ImageLoadHelper.h"
#include "core/PopupPanel.h"
#include "engine/base/Clock.h"
#include "engine/base/ScopedFlag.h"
#include "hud/sharing/SharePicture.h"
#include "hud/sharing/SharingText.h"
#include "minigames/hub/MiniGameType.h"
#include "minigames/hub/WayToFarm.h"
#include "minigames/whackamole/MoleGameManager.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "server/records/MiniGames.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(UiManager, Component, startingPanel, learnScreen1, learnScreen2, countDownPanel, scoreAndTime,
                         winPanel, losePanel, timeUpPanel, pausePanel, loader, questWinningPopup, countDownTxt,
                         scoreText, timerText, timeToWinText, pointsText, targetText, scoreBar, timeDecTxt, pointIncTxt,
                         greenColor, redColor, pointsColor, pointsColor2, highScoreShareImage, playButton,
                         turtorialButton, learnBtnNext, playButtonLearnScreen, shareButton, homeButton, continueBtn,
                         retryLosePanelButton, homeLosePanelButton, quitlostbutton, retryTimeUpPanelButton,
                         homeTimeUpPanelButton, backToFarmButton, pauseButton, resumeButton, pauseSceneQuitButton,
                         blinkTime, blinkInterval, blinkColor, time, isCountDown, isBlinking, winSeconds, rowId)

namespace {

constexpr Color black{0, 0, 0, 1}, white{1, 1, 1, 1};
constexpr float countDownFrom = 4;  // the first second passes while 3 shows
constexpr double secondsOfStart = 1;
constexpr double secondsUntilLost = 1.5;  // the blast goes first
constexpr int tournament = 1;

}  // namespace

void UiManager::OnStart() {
    BindButtons();
    targetText->SetText(fmt::format("Target {}", MoleGameManager::instance()->targetScore));
    ShowMainUi();
    ImageLoadHelper::LoadImage(PickPicture(SocialSharingConst::CROP_HARVEST_EVENT), highScoreShareImage, 300, true);
    if (LoadGameData::exists()) LoadGameData::instance()->DisableLoadingPage();
}

void UiManager::BindButtons() {
    const auto bind = [this](std::initializer_list<Ref<Button>> buttons, void (UiManager::*action)()) {
        for (const Ref<Button>& button : buttons) button->onClick.Add([this, action] { (this->*action)(); });
    };
    for (const Ref<Button>& start : {playButton, playButtonLearnScreen, retryLosePanelButton, retryTimeUpPanelButton}) {
        start->onClick.Add([this] { Run(StartGameCount()); });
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

void UiManager::ShowOnly(Ref<GameObject> screen) {
    for (const Ref<GameObject>& other : {startingPanel, learnScreen1, learnScreen2, countDownPanel, scoreAndTime,
                                         winPanel, losePanel, timeUpPanel, pausePanel}) {
        other->SetActive(other == screen);
    }
}

/// Also the way out of a round that is under way: it ends without a result.
void UiManager::ShowMainUi() {
    CancelCall(nextStep);
    isCountDown = false;
    MoleGameManager::instance()->ResetValues();
    ShowOnly(startingPanel);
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

void UiManager::BackToFarm() {
    ShowOnly({});
    backToFarmButton->SetInteractable(false);
    GoBackToFarm();
}

// --- Before a round --------------------------------------------------------------------------------------------------

Task<> UiManager::StartGameCount() {
    if (isRegistering) co_return;
    const ScopedFlag registering(isRegistering);
    rowId = 0;
    loader->SetActive(true);
    const auto reply = co_await HV_Requests::instance()->PostMinigameInitScore(MiniGameType::WAM);
    if (!HasObject()) co_return;
    loader->SetActive(false);
    if (!reply.success) {
        ShowFailure(reply);
        co_return ShowMainUi();
    }
    rowId = reply.result.value_or(0);
    time = countDownFrom;
    isCountDown = true;
    RetryButtonClicked();
    MoleGameManager::instance()->isPaused = false;
    ShowOnly(countDownPanel);
}

void UiManager::RetryButtonClicked() {
    StopRoutine(blinking);
    isBlinking = false;
    timerText->SetColor(black);
}

void UiManager::OnFrame() {
    if (isCountDown) CountDown();
}

void UiManager::CountDown() {
    time -= Clock::Get().FrameSeconds();
    countDownTxt->SetText(std::to_string(int(time)));
    if (time >= 1) return;
    countDownTxt->SetText("START!");
    isCountDown = false;
    nextStep = CallLater(secondsOfStart, [] { MoleGameManager::instance()->StartGame(); });
}

// --- During a round --------------------------------------------------------------------------------------------------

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
    Float(timeDecTxt, seconds, seconds > 0 ? greenColor : redColor, position, 5, 1.5F);
}

void UiManager::ShowPopupMissPoints(int points, Vec3 position) {
    Float(pointIncTxt, points, points > 0 ? pointsColor : pointsColor2, position, 10, 2);
}

void UiManager::Float(const Ref<Text>& original, int change, Color color, Vec3 from, float way, float seconds) {
    const Ref<GameObject> copy = GameObject::Clone(original->object(), Ref<GameObject>(original->object().parent()));
    const Ref<Text> label = copy->GetComponent<Text>();
    label->SetText((change > 0 ? "+" : "") + std::to_string(change));
    label->SetColor(color);
    copy->SetActive(true);
    StartRoutine(FloatUp(label, from, way, seconds));
}

Routine UiManager::FloatUp(Ref<Text> label, Vec3 from, float way, float seconds) {
    const Color color = label->color();
    for (float passed = 0; passed < seconds; passed += Clock::Get().FrameSeconds()) {
        const float share = passed / seconds;
        label->transform().SetPosition(from + Vec3(0, way * share, 0));
        label->SetColor(color.WithAlpha(1 - share));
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
    Run(PostWhackAMoleLeaderBoardScore(std::to_string(MoleGameManager::instance()->score), std::to_string(winSeconds)));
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

Task<> UiManager::PostWhackAMoleLeaderBoardScore(std::string score, std::string timeTaken) {
    loader->SetActive(true);
    const auto reply = co_await HV_Requests::instance()->PostWhackAMoleScoreData(score, timeTaken, rowId, tournament);
    if (!HasObject()) co_return;
    loader->SetActive(false);
    if (!reply.success) {
        PopupPanel::instance()->SetMessage("Whack A Mole Tournament Score ::\n " + reply.statusMessage,
                                           PopupMessageType::FAILURE);
    } else if (reply.result && reply.result->isQuest && reply.result->quest.win) {
        winPanel->SetActive(false);
        questWinningPopup->Open(reply.result->quest.reward, [this] { ShowMainUi(); });
    }
}

}  // namespace harvale
