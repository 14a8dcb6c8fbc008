#pragma once
/// All screens of whack-a-mole: start, how to play, the display of a round, and how it ended.

#include "engine/scene/Singletons.h"
#include "minigames/hub/RoundScreens.h"

namespace harvale {

class UiManager : public SingletonMono<UiManager, RoundScreens> {
    HARVALE_COMPONENT(UiManager)
public:
    void ShowMainUi() override;

    // Called during a round.
    void ShowGameProcessUi();
    void ScoreUpdate(int score);
    void UpdateTimer(float currentTime);
    void ShowPopupMissTime(int seconds, Vec3 position);
    void ShowPopupMissPoints(int points, Vec3 position);

    // Called at the end of a round.
    void ShowSuccessPanel(float startingGameTime, float gameTimer);
    void ShowLosePanelCall();
    void ShowTimeUpPanel();

protected:
    void OnStart() override;
    void BeginRound() override;

private:
    void BindButtons();
    void ShowLearnScreen();
    void ShowLearnScreen2();
    void shareScore();

    void GamePause();
    void ShowGamePauseUi();
    void ResumeGame();

    void BlinkTimer(float currentTime);
    Routine Blink();
    Routine FloatUp(Ref<Text> label, Vec3 from, float way, float seconds);

    Needed<GameObject> learnScreen1, learnScreen2, scoreAndTime, winPanel, losePanel, timeUpPanel, pausePanel;
    Needed<Text> scoreText, timerText, timeToWinText, pointsText, targetText;
    Needed<Image> scoreBar;
    Needed<Image> highScoreShareImage;     // never shown
    Needed<Text> timeDecTxt, pointIncTxt;  // templates for labels that float up over the field
    Color greenColor, redColor;            // for seconds won and lost
    Color pointsColor, pointsColor2;       // for points won and lost

    Needed<Button> playButton, turtorialButton, learnBtnNext, playButtonLearnScreen, shareButton, homeButton,
        continueBtn, retryLosePanelButton, homeLosePanelButton, quitlostbutton, retryTimeUpPanelButton,
        homeTimeUpPanelButton, backToFarmButton, pauseButton, resumeButton, pauseSceneQuitButton;

    float blinkTime = 10;        // seconds left from which the clock blinks
    float blinkInterval = 0.5F;  // seconds
    Color blinkColor{1, 0, 0, 1};
    RoutineId blinking;
    bool isBlinking = false;

    int winSeconds = 0;
    CallId nextStep;  // opens the screen of a lost round
};

}  // namespace harvale
