#pragma once
/// The lake's lobby: how a visit begins, the ways of fishing, and the way back. The rest has components of its own,
/// each on the root of its scene file:
///
/// | `RoundDisplay` | what hook, fish and round show |
/// | `LakeRound` | a round from its registration to the posted score, and its pause |
/// | `SpeedTournament`, `PrivateTournaments` | how the player gets into them |
/// | `LakeLeaderboards` | the best fishers, prizes, past winners, what the player has reached |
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
    /// `mode` is "speed" or another one, which counts as bait fishing.
    void StartPrivateFishingTournament(const std::string& mode, int id, const std::string& endsAt);

    // --- The lobby ---

    /// Of its cards exactly one shows; none during a round.
    void ShowCard(const Ref<GameObject>& card);
    void OpenFishingModesPanel() { ShowCard(fishingModesPanel); }
    /// Bait fishing, by way of its sign when the player has only some turns.
    void OpenBaitSignPanel();
    void OpenBaitFishingQuestGame();
    /// Says that fishing, or what the server was last asked about, is paused.
    void ShowMaintenance() { platformMaintenancePanel->Open(); }
    void UpdateMaintenancePopupHeaderWithFeatureName(const std::string& featureName);

    void EnterRound();
    /// Out of a round; a job asks first.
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
    Needed<GameObject> fishingGameHomePanel;  // holds the first of them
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
