#pragma once
/// Everything on the lake's screen: the lobby and the ways of fishing, the controls and figures of a round, its
/// results, tournaments and leaderboards. Each of the four has its own source file:
///
/// | File | |
/// |---|---|
/// | LakeUi.cpp | which way the visit takes, the ways of fishing, what a round shows, pauses, the way back |
/// | LakeRound.cpp | a round from its registration to the posted score |
/// | LakeTournaments.cpp | speed fishing for a fee, private tournaments |
/// | LakeLeaderboards.cpp | the best fishers, prizes, past winners |
///
/// Widgets find themselves by their names in the scene.

#include <string>
#include <vector>

#include "core/widgets/MoveBy.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Controls.h"
#include "minigames/fishing/FishingPointManager.h"
#include "server/Response.h"
#include "server/records/Fishing.h"
#include "server/records/MiniGames.h"

namespace harvale {

class QuestWinningPopup;

class LakeUi : public SingletonMono<LakeUi> {
    HARVALE_COMPONENT(LakeUi)
public:
    std::string gameType;  ///< "bait" or "speed": which fish are in the lake

    // --- The ways of fishing (LakeUi.cpp) ---

    void StartJobFishing();
    void StartBaitFishingTournament();
    void StartSpeedFishingFreeTrial();
    void StartSpeedFishingTournament();
    void StartPrivateFishingTournament(const std::string& mode);
    void OpenFishingModesPanel();
    void CloseFishingModesPanel();
    /// Bait fishing, by way of its sign when the player has only some turns.
    void OpenBaitSignPanel();
    void OpenBaitFishingQuestGame();

    // --- What a round shows ---

    void UpdateScore(int score);
    void ShowTimeLeft(float seconds);
    void ResetBaitDisplay();
    void UpdateBaitDisplay(const std::string& imageUrl, const std::string& fishName);
    void swapPanels(int state);  ///< 2: the hook is out
    void EnablePullUi() { reelPullBtn->SetInteractable(true); }
    void DisablePullUi() { reelPullBtn->SetInteractable(false); }
    void OnReelPressDown();
    void OnReelPressUp();
    void UpdateThrowPowerIndicator();
    void PowerSliderVisibility(bool isVisible) { powerSlider->SetActive(isVisible); }
    void ShowCaughtFishPanel(const std::string& fishType, int capturedFishLevel, const std::string& imageUrl);
    void CaughtUpdateFishDetails();
    void InitCaughtFishDetails();
    void ShowBonus(int bonusPoints);
    void ShowFishMarks(int level);

    // --- Pausing and leaving ---

    void PauseFishingGame();
    void StayOnGame();
    void ResumeFishingGame();
    void GoBack();
    void ResetBackClickFishPanelState() { backClickFishPanelState = false; }
    void Restart();
    void TryAgain() { BackToLobby(); }
    void BackToLobby();
    void BackToFarm();

    void OpenFishingHowToPlay();
    void OpenBaitFishingHowToPlay();
    void OpenSpeedFishingHowToPlay();
    void GotoNextOnboardingScreen();
    void UpdateMaintenancePopupHeaderWithFeatureName(const std::string& featureName);
    void ShowLoader(bool isShown) { loader->SetActive(isShown); }

    // --- A round (LakeRound.cpp) ---

    void StartGame();
    void PlayAgain();
    void AnimateStartTimer();
    /// Nothing of the round goes on; no result.
    void StopRound();
    void EndGame(bool playerWon, const std::string& finishTime);
    Task<> PostFishingTournamentScore(std::string score);

    // Other parts of the lake work on these.
    Needed<GameObject> powerSlider, fishDisplay;
    Needed<Button> pauseFishingGameButton;

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    using Objects = std::vector<Ref<GameObject>>;
    struct Mode;

    void WireRound();
    void WireResults();
    void ChooseRoute();
    void ShowWaitingLinks();

    void Begin(const Mode& mode);
    void ShowEqualFish(int count);
    Routine ResetBonusLevel();
    void ShowRoundFigures(bool isShown);
    void OpenHowToPlay(const Ref<GameObject>& holder, const Objects& screens);
    void ShowHowToPlayScreen();
    void ContinueHowToPlay();
    void CloseHowToPlay();

    Task<> PrepareGame();
    Task<bool> RegisterRun();
    void TakeConfig();
    void ShowRound();
    Routine CountDown();
    void SetTimeUpMessage(const std::string& finishTime);
    void ShowSuccessButtons();
    void ShowScoreNotPosted(const std::string& score, const std::string& reason);

    // --- Fields of the round ---

    bool backClickFishPanelState = false;  // the catch was hidden by a way back
    int currentHowToPlayScreenIndex = 0;
    Objects currentOnboardScreens;
    Maybe<FishingConfig> currentFishingConfig;
    int rowId = 0;  ///< of the registered run; 0 = none
    bool isPreparing = false, isPosting = false;
    RoutineId countdown, bonusReset;

    Needed<Slider> throwPower;
    Needed<Image> powerIndicator;
    Needed<GameObject> beforeThrow, afterThrow, timeupPanel, successPanel, scoreDetailsHolder, baitDetailsHolder;
    Needed<Button> reelPullBtn, useBaitBtn, carryBtn;
    Needed<Image> fishImage, timeFill;
    Needed<Text> fishType, FishPoint, timerTxt, timeLimitTxt, timeUpMessage, scoreText;
    Ref<GameObject> sFishMark1, sFishMark2, sFishMark3, mFishMark1, mFishMark2, bFishMark1;
    Needed<Button> timeupPanelExitButton, tryAgain, pausePanelExitButton, pausePanelResumeButton;
    Needed<Text> bonusText;
    Needed<MoveBy> bonusTxtPlayer;
    Needed<GameObject> pausePanel;
    Needed<Text> baitLabelText;
    Needed<Image> baitImageHolder;
    std::string defaultBaitSprite;

    Needed<GameObject> caughtFishDetailsHolder;
    Needed<Text> caughedLargeFishCountTxt, caughedMedFishCountTxt, caughedSmallFishCountTxt;
    Needed<GameObject> bonusFishDetailsHolder;
    Needed<Text> fishBonusCountTxt, bonusFishTypeTxt, bonusHintTxt;
    Needed<Image> bonusFishImg;
    std::string bonusFishEmptySprite, bonusFishLargeSprite, bonusFishMedSprite, bonusFishSmallSprite;
    Needed<GameObject> bonusProgressDivideHolder, bonusProgressFillHolder;

    Needed<GameObject> howToPlayeHolder, howToPlayeFishingHolder, howToPlayeBaitFishingHolder,
        howToPlayeSpeedFishingHolder;
    Objects howToPlayFishingScreens, howToPlayBaitFishingScreens, howToPlaySpeedFishingScreens;
    Needed<Button> howToPlayContinueBtn;

    Needed<GameObject> fishingGameHomePanel, fishingLobbyPanel, fishingModesPanel, jobFishingGamePanel;
    Needed<Toggle> soundToggleBtn;
    Needed<Button> backToFarmButton, highScoreBtn, totalEarningBtn, FishingModeBtn, menuLeaderBoardBtn, privateTourBtn;
    Needed<Button> modeBackBtn, baitFishingStartBtn, speedFishingStartBtn, baitFishingLearnBtn, speedFishingLearnBtn;
    Needed<Button> jobFishingGameBackBtn, jobFishingGameLearnBtn, jobFishingGamestartBtn;

    Needed<GameObject> loader, platformMaintenancePanel;
    Needed<Text> platformMaintenancePopupHeaderText;
    Needed<Button> platformMaintenancePanelOkayButton;

    Needed<Text> successMsgTxt, retryPanelText, startTimerText;
    Needed<Button> continueBtn, playAgain, joinTournamentBtn, closeBtn, retryScorePanelExitBtn, retryScorePanelPostBtn;
    Needed<GameObject> retryScorePanel, startCountDownTimerPanel;
    Needed<RectTransform> startTimerTextRectTransform;
    Needed<QuestWinningPopup> questWinningPopup;
};

}  // namespace harvale
