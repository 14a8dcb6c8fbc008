#pragma once
/// All screens of seed drop: start, how to play, countdown, the display of a round, and how it ended. Each round is
/// registered with the server before it begins; only won ones are reported.

#include "engine/scene/Singletons.h"
#include "engine/ui/Controls.h"
#include "minigames/hub/QuestWinningPopup.h"

namespace harvale {

class SG_UiHandler : public SingletonMono<SG_UiHandler> {
    HARVALE_COMPONENT(SG_UiHandler)
public:
    bool pauseBool = false;  ///< the pause panel is open: the clock and what runs out stand still

    void ShowMainUi();
    /// Once for each registered round, whoever asks first.
    void startCountDown();

    // What a round tells
    void ShowGameProcessUi() { ShowOnly(gameProcessUi); }
    void updateSeedCount(int planted, int target);
    void updateTime(const std::string& time) { timerTxt->SetText(time); }
    /// Seconds won or lost float up at the clock.
    void ShowTimeInc(int timeInc);
    void LoadSeedDroptimer() { seedTouchCDImage->SetFillAmount(1); }
    void LoadTargetTimer() { targetCDImage->SetFillAmount(1); }
    void LoadSpeedUpTimer() { speedupCDImage->SetFillAmount(1); }
    void EnableTargetBtn() { targetBtn->SetInteractable(true); }
    void DisableTargetBtn() { targetBtn->SetInteractable(false); }

    /// A won round is reported.
    void ShowResultUi(bool isWin);

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void BindButtons();
    /// Hides all screens but this one; none hides all.
    void ShowOnly(Ref<GameObject> screen);

    Task<> OpenLoadingUIPanel();
    Routine CountDown();

    void PauseGame();
    void ResumeGame();
    void PausedExit();
    void BackToFarm();

    Routine FloatUp(Ref<Text> label);
    Task<> PostSeedDropLeaderBoardScore(std::string score, std::string timeTaken, int playedRow);

    Needed<GameObject> mainUi, onboardScreen1, onboardScreen2, onboardScreen3, loadingUIPanel, countDownPanel,
        gameProcessUi, gamePausePanel, resultWinUi, resultLostUi;
    Needed<GameObject> loader;  // while a score is reported
    Needed<QuestWinningPopup> questWinningPopup;
    Needed<Text> countDownTxt, seedCountTxt, timerTxt, winningMsgTxt;
    Needed<Text> timeIncTxt;                                        // is copied for each change of the clock
    Color greenColor, redColor;                                     // of seconds won and lost
    Needed<Image> seedBar;                                          // the way to the target
    Needed<Image> seedTouchCDImage, targetCDImage, speedupCDImage;  // run out with what they stand for
    Needed<Button> startBtn, learnBtn, backBtn, onboard1ContinueBtn, onboard2ContinueBtn, onboardDoneBtn, pauseBtn,
        pauseExitBtn, pauseResumeBtn, targetBtn, speedupBtn, continueBtn, playAgainBtn, ExitBtn, restartBtn;

    float timeRemaining = 0;  // of the countdown
    int rowId = 0;            // by which the server knows the round; 0 for none
    bool isRegistering = false;
    bool isCountDownDue = false;
    RoutineId countingDown;
};

}  // namespace harvale
