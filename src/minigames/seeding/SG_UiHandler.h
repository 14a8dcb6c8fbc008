#pragma once
/// All screens of seed drop: start, how to play, the display of a round, and how it ended.

#include "engine/scene/Singletons.h"
#include "minigames/hub/RoundScreens.h"

namespace harvale {

class SG_UiHandler : public SingletonMono<SG_UiHandler, RoundScreens> {
    HARVALE_COMPONENT(SG_UiHandler)
public:
    bool pauseBool = false;  ///< the pause panel is open: the clock and what runs out stand still

    void ShowMainUi() override;

    // What a round tells
    void ShowGameProcessUi() { ShowOnly(gameProcessUi); }
    void updateSeedCount(int planted, int target);
    void updateTime(const std::string& time) { timerTxt->SetText(time); }
    /// Seconds won or lost float up at the clock.
    void ShowTimeInc(int timeInc);
    void LoadSeedDroptimer() { seedTouchCDImage->SetFillAmount(1); }
    void LoadTargetTimer() { targetCDImage->SetFillAmount(1); }
    void LoadSpeedUpTimer() { speedupCDImage->SetFillAmount(1); }
    /// A beam of the round before may still have been on.
    void EnableTargetBtn() {
        targetBtn->SetInteractable(true);
        targetCDImage->SetFillAmount(0);
    }
    void DisableTargetBtn() { targetBtn->SetInteractable(false); }

    /// A won round is reported.
    void ShowResultUi(bool isWin);

protected:
    void OnStart() override;
    void OnFrame() override;
    void BeginRound() override;

private:
    void BindButtons();
    void PauseGame();
    void ResumeGame();
    void PausedExit();
    Routine FloatUp(Ref<Text> label);

    Needed<GameObject> onboardScreen1, onboardScreen2, onboardScreen3, gameProcessUi, gamePausePanel, resultWinUi,
        resultLostUi;
    Needed<Text> seedCountTxt, timerTxt, winningMsgTxt;
    Needed<Text> timeIncTxt;                                        // is copied for each change of the clock
    Color greenColor, redColor;                                     // of seconds won and lost
    Needed<Image> seedBar;                                          // the way to the target
    Needed<Image> seedTouchCDImage, targetCDImage, speedupCDImage;  // run out with what they stand for
    Needed<Button> startBtn, learnBtn, backBtn, onboard1ContinueBtn, onboard2ContinueBtn, onboardDoneBtn, pauseBtn,
        pauseExitBtn, pauseResumeBtn, targetBtn, speedupBtn, continueBtn, playAgainBtn, ExitBtn, restartBtn;
};

}  // namespace harvale
