#pragma once
/// The lake's lobby: the first screen of a visit, the choice between the ways of fishing, and the way back to the farm.
/// The rest has components of its own, each on the root of its scene file:
///
/// | `RoundDisplay` | controls, clock, score and catch of a round |
/// | `LakeRound` | a round from its registration to the posted score, and its pause |
/// | `SpeedTournament`, `PrivateTournaments` | how the player joins a tournament |
/// | `LakeLeaderboards` | leaderboards, prizes, past winners, the player's own results |
/// | `HowToPlay` | pages for each way of fishing |

#include <string>
#include <vector>

#include "engine/ui/Toggle.h"
#include "minigames/fishing/LakeRound.h"
#include "minigames/fishing/RoundDisplay.h"

namespace harvale {

class LakeUi : public SingletonMono<LakeUi> {
    HARVALE_COMPONENT(LakeUi)
public:
    std::string gameType;  ///< "bait" or "speed": which fish are in the lake

    // --- The ways of fishing ---

    void StartJobFishing();
    void StartBaitFishingTournament();
    void StartSpeedFishingFreeTrial();
    void StartSpeedFishingTournament(int id, const std::string& endsAt);
    /// `mode`: "speed"; any other value means bait fishing.
    void StartPrivateFishingTournament(const std::string& mode, int id, const std::string& endsAt);

    // --- The lobby ---

    /// Shows this card of the lobby and hides the others. Null hides all.
    void ShowCard(const Ref<GameObject>& card);
    void OpenFishingModesPanel() { ShowCard(fishingModesPanel); }
    /// Starts bait fishing, or opens its panel first when the server limits the rounds.
    void OpenBaitSignPanel();
    void OpenBaitFishingQuestGame();
    /// Opens the popup which says that fishing or its tournaments are paused, whichever was checked last.
    void ShowMaintenance() { platformMaintenancePanel->Open(); }
    void UpdateMaintenancePopupHeaderWithFeatureName(const std::string& featureName);

    void EnterRound();
    /// Leaves a round for the lobby. For a job, asks instead whether to quit, which leads to the farm.
    void Restart();
    void BackToLobby();
    void BackToFarm();

    // --- Handed on to the round and its display ---

    void PlayAgain() { lakeRound->PlayAgain(); }
    void EndGame(bool playerWon, const std::string& finishTime) { lakeRound->EndGame(playerWon, finishTime); }
    void UpdateScore(int score) { roundDisplay->UpdateScore(score); }
    void ResetBaitDisplay() { roundDisplay->ResetBaitDisplay(); }
    void UpdateBaitDisplay(const std::string& url, const std::string& fish) {
        roundDisplay->UpdateBaitDisplay(url, fish);
    }
    void swapPanels(int state) { roundDisplay->swapPanels(state); }
    void EnablePullUi() { roundDisplay->ShowPullUi(true); }
    void DisablePullUi() { roundDisplay->ShowPullUi(false); }
    void UpdateThrowPowerIndicator() { roundDisplay->UpdateThrowPowerIndicator(); }
    void ShowCaughtFishPanel(const std::string& fishType, int level, const std::string& imageUrl) {
        roundDisplay->ShowCaughtFishPanel(fishType, level, imageUrl);
    }
    void CaughtUpdateFishDetails() { roundDisplay->CaughtUpdateFishDetails(); }
    void ShowBonus(int bonusPoints) { roundDisplay->ShowBonus(bonusPoints); }

protected:
    void OnStart() override;

private:
    void ChooseRoute();
    void BindCards();
    void ShowHowOften();
    void Begin(FishingPointManager::Rules rules);
    static void ForgetLinks();

    std::vector<Ref<GameObject>> cards;
    Needed<GameObject> fishingGameHomePanel;  // shown while any card is
    Needed<GameObject> fishingLobbyPanel, fishingModesPanel, jobFishingGamePanel;
    Needed<Button> FishingModeBtn, lobbyBaitBtn, lobbySpeedBtn, lobbyLearnBtn, menuLeaderBoardBtn, privateTourBtn;
    Needed<Button> modeBackBtn, baitFishingStartBtn, speedFishingStartBtn, baitFishingLearnBtn, speedFishingLearnBtn;
    Needed<Button> jobFishingGameBackBtn, jobFishingGameLearnBtn, jobFishingGamestartBtn;
    Needed<Toggle> soundToggleBtn;
    Needed<Button> backToFarmButton, pauseFishingGameButton;
    Needed<Panel> platformMaintenancePanel;
    Needed<Text> platformMaintenancePopupHeaderText;
    Needed<Button> platformMaintenancePanelOkayButton;
    Needed<LakeRound> lakeRound;
    Needed<RoundDisplay> roundDisplay;
};

}  // namespace harvale
