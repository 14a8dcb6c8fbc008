#pragma once
/// What the screens of seed drop and of whack-a-mole have in common. A round is registered with the server and counted
/// down before it begins; a won one is reported, and may bring a part of a quest:
///
///     playBtn->onClick.Add([this] { Run(StartRound(MiniGameType::WAM)); });
///     void UiManager::BeginRound() { MoleGameManager::instance()->StartGame(); }
///     Run(ReportScore(sendScore, "Whack A Mole", winPanel, timeToWinText));

#include "engine/ui/Button.h"
#include "minigames/hub/QuestWinningPopup.h"
#include "server/HV_Requests.h"
#include "server/records/MiniGames.h"

namespace harvale {

class RoundScreens : public Component {
    HARVALE_COMPONENT(RoundScreens)
public:
    /// The start screen. A round that is under way ends without a result.
    virtual void ShowMainUi();
    /// Once for each round, whoever asks first.
    void startCountDown();

protected:
    void OnStart() override;
    /// Hides all screens but this one; none hides all.
    void ShowOnly(const Ref<GameObject>& screen);
    void BackToFarm();

    /// `gameType` is one of `MiniGameType`.
    Task<> StartRound(std::string gameType);
    virtual void BeginRound() {}

    /// A part of a quest takes the place of the result. Without an answer the player may send the same report again:
    /// the server counts a round once.
    Task<> ReportScore(std::function<HV_Requests::Reply<MiniGameScoreResult>()> send, std::string game,
                       Ref<GameObject> result, Ref<Text> message);

    /// A copy of that label, which tells "+3" or "-5".
    static Ref<Text> ShowChange(const Ref<Text>& original, int change, Color gained, Color lost);

    static constexpr int tournament = 1;

    std::vector<Ref<GameObject>> screens;  // of which one shows at a time
    Needed<GameObject> mainUi, loadingUIPanel, countDownPanel;
    Needed<GameObject> loader, reporting;     // nothing can be tapped while the server is asked, or told of a result
    std::vector<Ref<Button>> learnCloseBtns;  // of the pages that explain the game
    Needed<Text> countDownTxt;
    Needed<QuestWinningPopup> questWinningPopup;
    Needed<Panel> retryScorePanel;
    Needed<Button> retryScorePanelExitBtn, retryScorePanelPostBtn;
    int rowId = 0;  // by which the server knows the round; 0 for none

private:
    void ShowLoading();
    Routine CountDown();

    float timeRemaining = 0;  // of the countdown
    bool isRegistering = false;
    bool isCountDownDue = false;
    RoutineId countingDown;
};

}  // namespace harvale
