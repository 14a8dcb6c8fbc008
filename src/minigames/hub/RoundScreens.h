#pragma once
/// Base class for the screens of seed drop and whack-a-mole. It registers a round with the server, counts down, and
/// reports the score of a won round, which may bring a part of a quest:
///
///     playBtn->onClick.Add([this] { return StartRound(MiniGameType::WAM); });
///     void UiManager::BeginRound() { MoleGameManager::instance()->StartGame(); }
///     Run(ReportScore(sendScore, "Whack A Mole", winPanel, timeToWinText));

#include "engine/ui/Button.h"
#include "minigames/hub/QuestWinningPopup.h"
#include "server/Response.h"
#include "server/records/MiniGames.h"

namespace harvale {

class RoundScreens : public Component {
    HARVALE_COMPONENT(RoundScreens)
public:
    /// Shows the start screen and cancels a countdown.
    virtual void ShowMainUi();
    /// Starts the countdown. Ignores further calls for the same round.
    void startCountDown();

protected:
    void OnStart() override;
    /// Shows this screen and hides the others. Null hides all.
    void ShowOnly(const Ref<GameObject>& screen);
    void BackToFarm();

    /// `gameType` is one of `MiniGameType`.
    Task<> StartRound(std::string gameType);
    virtual void BeginRound() {}

    /// Reports a won round. If it has brought a part of a quest, the popup for that replaces the result. After a
    /// failure that is no refusal, the player can send the same report again: the server counts a round only once.
    Task<> ReportScore(std::function<Task<ResponseOf<MiniGameScoreResult>>()> send, std::string game,
                       Ref<GameObject> result, Ref<Text> message);

    /// Shows a copy of the label with the change as text: "+3" or "-5".
    static Ref<Text> ShowChange(const Ref<Text>& original, int change, Color gained, Color lost);

    static constexpr int tournament = 1;

    std::vector<Ref<GameObject>> screens;  // `ShowOnly` hides all of these but one
    Needed<GameObject> mainUi, loadingUIPanel, countDownPanel;
    // `loader` covers the screen if the registration outlasts the countdown, `reporting` while the score is sent.
    Needed<GameObject> loader, reporting;
    std::vector<Ref<Button>> learnCloseBtns;  // buttons that close the pages about the game
    Needed<Text> countDownTxt;
    Needed<QuestWinningPopup> questWinningPopup;
    Needed<Panel> retryScorePanel;
    Needed<Button> retryScorePanelExitBtn, retryScorePanelPostBtn;
    int rowId = 0;  // the server's id of the round; 0 for none

private:
    void ShowLoading();
    Routine CountDown();

    float timeRemaining = 0;  // seconds until the countdown ends
    bool isRegistering = false;
    bool isCountDownDue = false;
    RoutineId countingDown;
};

}  // namespace harvale
