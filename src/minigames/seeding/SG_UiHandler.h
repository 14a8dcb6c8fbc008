#pragma once
/// All screens of seed drop: start, how to play, the display of a round, and how it ended.

#include "engine/scene/Singletons.h"
#include "minigames/hub/RoundScreens.h"

namespace harvale {

class SG_UiHandler : public SingletonMono<SG_UiHandler, RoundScreens> {
    HARVALE_COMPONENT(SG_UiHandler)
public:
    bool pauseBool = false;  ///< the pause panel is open: the clock and the other timers on the screen stand still

    void ShowMainUi() override;

    // Called during a round
    void ShowGameProcessUi() { ShowOnly(gameProcessUi); }
    void updateSeedCount(int planted, int target);
    void updateTime(const std::string& time) { timerTxt->SetText(time); }
    /// Shows seconds won or lost, which float up beside the clock.
    void ShowTimeInc(int timeInc);
    void LoadSeedDroptimer() { seedTouchCDImage->SetFillAmount(1); }
    void LoadTargetTimer() { targetCDImage->SetFillAmount(1); }
    void LoadSpeedUpTimer() { speedupCDImage->SetFillAmount(1); }
    /// Also empties the beam's timer: the beam may still have been on at the end of the last round.
    void EnableTargetBtn() {
        targetBtn->SetInteractable(true);
        targetCDImage->SetFillAmount(0);
    }
    void DisableTargetBtn() { targetBtn->SetInteractable(false); }

    /// Shows the result. Reports a won round to the server.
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
    Needed<Text> timeIncTxt;                                        // template for the labels of `ShowTimeInc`
    Color greenColor, redColor;                                     // for seconds won and lost
    Needed<Image> seedBar;                                          // seeds planted, as a share of the target
    Needed<Image> seedTouchCDImage, targetCDImage, speedupCDImage;  // timers for next seed, beam and speed-up
    Needed<Button> startBtn, learnBtn, backBtn, onboard1ContinueBtn, onboard2ContinueBtn, onboardDoneBtn, pauseBtn,
        pauseExitBtn, pauseResumeBtn, targetBtn, speedupBtn, continueBtn, playAgainBtn, ExitBtn, restartBtn;
};

}  // namespace harvale
