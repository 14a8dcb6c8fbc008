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
    /// Starts another round with the same rules.
    void PlayAgain();
    /// Stops the round or its countdown, without a result.
    void StopRound();
    /// Stops the round and hides all that it has shown: the player goes back to the lobby.
    void Leave();
    void EndGame(bool playerWon, const std::string& finishTime);
    Task<> PostFishingTournamentScore(std::string score);

    void PauseFishingGame();
    void StayOnGame();
    /// Enables or disables the pause button: there is no pause while the hook is in the air.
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

    int rowId = 0;  ///< the server's id of the registered round; 0 for none
    bool isPreparing = false;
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
