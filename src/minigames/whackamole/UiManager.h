#pragma once
/// All screens of whack-a-mole: start, how to play, countdown, the display of a round, and how it ended. Each round is
/// registered with the server before it begins; only won ones are reported.

#include "engine/scene/Singletons.h"
#include "engine/ui/Controls.h"
#include "minigames/hub/QuestWinningPopup.h"

namespace harvale {

class UiManager : public SingletonMono<UiManager> {
    HARVALE_COMPONENT(UiManager)
public:
    void ShowMainUi();

    // What a round tells.
    void ShowGameProcessUi();
    void ScoreUpdate(int score);
    void UpdateTimer(float currentTime);
    void ShowPopupMissTime(int seconds, Vec3 position);
    void ShowPopupMissPoints(int points, Vec3 position);

    // How it ends.
    void ShowSuccessPanel(float startingGameTime, float gameTimer);
    void ShowLosePanelCall();
    void ShowTimeUpPanel();

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void BindButtons();
    void ShowLearnScreen();
    void ShowLearnScreen2();
    /// Hides all screens but this one; none hides all.
    void ShowOnly(Ref<GameObject> screen);

    Task<> StartGameCount();
    void CountDown();
    void RetryButtonClicked();
    Task<> PostWhackAMoleLeaderBoardScore(std::string score, std::string timeTaken);

    void shareScore();

    void GamePause();
    void ShowGamePauseUi();
    void ResumeGame();
    void BackToFarm();

    void BlinkTimer(float currentTime);
    Routine Blink();
    void Float(const Ref<Text>& original, int change, Color color, Vec3 from, float way, float seconds);
    Routine FloatUp(Ref<Text> label, Vec3 from, float way, float seconds);

    Needed<GameObject> startingPanel, learnScreen1, learnScreen2, countDownPanel, scoreAndTime, winPanel, losePanel,
        timeUpPanel, pausePanel, loader;
    Needed<QuestWinningPopup> questWinningPopup;
    Needed<Text> countDownTxt, scoreText, timerText, timeToWinText, pointsText, targetText;
    Needed<Image> scoreBar;
    Needed<Image> highScoreShareImage;     // never shown
    Needed<Text> timeDecTxt, pointIncTxt;  // templates of what floats up over the field
    Color greenColor, redColor;            // of time won and lost
    Color pointsColor, pointsColor2;       // of points won and lost

    Needed<Button> playButton, turtorialButton, learnBtnNext, playButtonLearnScreen, shareButton, homeButton,
        continueBtn, retryLosePanelButton, homeLosePanelButton, quitlostbutton, retryTimeUpPanelButton,
        homeTimeUpPanelButton, backToFarmButton, pauseButton, resumeButton, pauseSceneQuitButton;

    float blinkTime = 10;        // seconds left from which the clock blinks
    float blinkInterval = 0.5F;  // seconds
    Color blinkColor{1, 0, 0, 1};
    RoutineId blinking;
    bool isBlinking = false;

    float time = 0;  // of the countdown
    bool isCountDown = false;
    bool isRegistering = false;
    int winSeconds = 0;
    int rowId = 0;  // by which the server knows this round; 0 for none
    CallId nextStep;
};

}  // namespace harvale
