#pragma once
/// A round at the lake from its registration to the posted score, and its pause.
///
///     LakeRound::instance()->StartGame(rules);

#include <string>

#include "core/Panel.h"
#include "engine/scene/Singletons.h"
#include "minigames/fishing/FishingPointManager.h"
#include "server/Response.h"

namespace harvale {

class QuestWinningPopup;

class LakeRound : public SingletonMono<LakeRound> {
    HARVALE_COMPONENT(LakeRound)
public:
    void StartGame(const FishingPointManager::Rules& rules);
    /// With the same rules.
    void PlayAgain();
    /// Nothing of the round goes on; no result.
    void StopRound();
    /// The player is back in the lobby: whatever the round has shown goes, too.
    void Leave();
    void EndGame(bool playerWon, const std::string& finishTime);
    Task<> PostFishingTournamentScore(std::string score);

    void PauseFishingGame();
    void StayOnGame();
    /// While the hook flies there is no pause.
    void LetPause(bool isAllowed) { pauseFishingGameButton->SetInteractable(isAllowed); }

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    Task<> PrepareGame();
    Task<bool> RegisterRun();
    Routine CountDown();
    void ShowSuccess(const std::string& message);
    void ShowScoreNotPosted(const std::string& score, const Response& reply);

    int rowId = 0;  ///< of the registered run; 0 = none
    bool isPreparing = false, isPosting = false;
    RoutineId countdown;

    Needed<GameObject> lakeLoader, reporting, startCountDownTimerPanel;
    Needed<Text> startTimerText;
    Needed<Panel> pausePanel, timeupPanel, successPanel, retryScorePanel;
    Needed<QuestWinningPopup> questWinningPopup;
    Needed<Button> pauseFishingGameButton, pausePanelExitButton, pausePanelResumeButton;
    Needed<Button> timeupPanelExitButton, tryAgain, continueBtn, closeBtn, playAgain, joinTournamentBtn;
    Needed<Button> retryScorePanelExitBtn, retryScorePanelPostBtn;
    Needed<Text> timeUpMessage, successMsgTxt, retryPanelText;
};

}  // namespace harvale
