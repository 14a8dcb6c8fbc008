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

#include <optional>
#include <string>
#include <vector>

#include "core/Cover.h"
#include "core/widgets/MoveBy.h"
#include "core/widgets/RetryStrip.h"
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
    /// `mode` is "speed" or another one, which counts as bait fishing.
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
    void EnablePullUi() { ShowPullUi(true); }
    void DisablePullUi() { ShowPullUi(false); }
    void ShowPullUi(bool isUsable);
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
    void ShowLoader(bool isShown) { isShown ? void(cover.emplace(loader)) : cover.reset(); }

    // --- A round (LakeRound.cpp) ---

    void StartGame();
    void PlayAgain();
    void AnimateStartTimer();
    /// Nothing of the round goes on; no result.
    void StopRound();
    void EndGame(bool playerWon, const std::string& finishTime);
    Task<> PostFishingTournamentScore(std::string score);

    // --- Tournaments (LakeTournaments.cpp) ---

    void OpenSpeedFishingSelectionPanel();
    void CloseSpeedFishingSelectionPanel();
    /// Leads on to joining or playing, whatever the player may do.
    void CheckSpeedFishingTournament();
    void OpenSpeedFishingJoinPanel();
    void CloseSpeedFishingJoinPanel();
    void OpenSpeedFishingPayConfirmation();
    void CloseSpeedFishingPayConfirmation();
    Task<> PayToJoinSpeedFishingTournament();
    void OpenSpeedFishingInsufficientBalPanel();
    void CloseSpeedFishingInsufficientBalPanel();
    void OpenHvxBuy();
    void OpenSpeedFishingGamePanel();
    void CloseSpeedFishingGamePanel();

    Task<> CheckTournament();
    void OnClickPrivateTour();
    void OnClickPrivateTourKnowMore();
    void OnClickJoinTournament();
    void OnClickEnterTournament();
    void CloseTourCodePanel();
    /// Purposes are "Check", "Tournament List", "JoinCode" and "JoinDynamicLink".
    Task<> GetActiveTournamentList(std::string purposeType);
    Task<> CheckTournamentCode(std::string fishingTournamentKey, std::string purposeType);
    void OpenTournamentDetailsPanel();
    void CloseTournamentDetailsPanel();
    void OnClickTourDetailPanelBackBtn();
    void AddTournamentList(const FishingTournamentList& list);
    void ClearCurrentTournamentDisplayData();
    void UpdateCurrentTournamentData(const TournamentList& tournament);
    Task<> PlayCheckTournament(std::string fishingTournamentId, std::string mode);
    Task<> GetLboardPrivateTournament(std::string fishingTournamentId, std::string currencyType);
    void OnClickPrivateTourHistory();

    // --- Leaderboards and history (LakeLeaderboards.cpp) ---

    /// What the funds were worth on the farm, for the lake. Once, before the first scene.
    static void RememberPortfolio();
    void StartListeningPortfolio();
    void UpdatePortfolioValue(double portfolio);
    void StopListeningPortfolio();

    void OnClickLeaderboard();
    Task<> GetLeaderBoardData();
    void OpenBaitFishingLeaderboard();
    void OpenSpeedFishingLeaderboard();
    void UpdateTournamentLeftTime();
    void SetPoolPrizeData();
    void SetLeaderBoardData(bool isPrivateTournament, const std::string& Rank, const std::string& FarmName,
                            const std::string& Score, bool isCurrentPlayer);
    static void ClearListData(GameObject& holder);
    void OnClickPrizePool();
    void OnClickLBBackBtn();
    void OnClickLBCloseBtn();
    void OpenFishingTournamentBlog();
    void OpenSpeedFishingTournamentBlog();
    void OnClickHistory();
    Task<> GetHistoryData();
    void AddDateHistoryPanel(DateTime day);
    void OnClickGameHistoryCloseBtn();
    void SetHighScoreData(int HighScore);
    void SetTotalEarningData(float TotalEarning);
    /// "HighScore" or "TotalEarning".
    void shareScore(const std::string& ObjectName, const Ref<Image>& rewardImage);

    // Other parts of the lake work on these.
    Needed<GameObject> powerSlider, fishDisplay;
    Needed<Button> pauseFishingGameButton;

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    using Objects = std::vector<Ref<GameObject>>;
    struct Mode;

    void OnTap(const Ref<Button>& button, void (LakeUi::*action)());
    void WireRound();
    void WireResults();
    void WireTournaments();
    void WirePrivateTournaments();
    void WireLeaderboards();
    void ChooseRoute();

    void ForgetLinks();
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

    void StartSpeedTournament(int id);
    Task<> FetchSpeedFishingTournament();
    void EnterCode(InputField& field);
    void ShowTournamentTime(const TournamentList& tournament);
    void SetUpTourBtn(const TournamentList& tournament);
    void SetUpDataPrivateLeaderboard();
    void PrivateLBoardSetPoolPrize(const std::vector<float>& prizes, const std::string& currency);
    void ShowPrivateWinners(const std::vector<Winner>& winners, const std::string& currency);

    void RefreshRecords();
    void ShowBoard(bool isBait);
    void PlayFromLeaderboard();
    void OpenBlogOfBoard();
    void ShowHistory(const std::vector<GameHistory>& winners);

    // --- Fields of the round ---

    bool backClickFishPanelState = false;  // the catch was hidden by a way back
    int currentHowToPlayScreenIndex = 0;
    Objects currentOnboardScreens;
    Maybe<FishingConfig> currentFishingConfig;
    int rowId = 0;  ///< of the registered run; 0 = none
    bool isPreparing = false, isPosting = false;
    RoutineId countdown, bonusReset, scoreJump;

    Needed<Slider> throwPower;
    Needed<Image> powerIndicator;
    Needed<GameObject> beforeThrow, afterThrow, pullHint, timeupPanel, successPanel, scoreDetailsHolder,
        baitDetailsHolder;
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
    Needed<Button> howToPlayContinueBtn, howToPlayCloseBtn;

    Needed<GameObject> fishingGameHomePanel, fishingLobbyPanel, fishingModesPanel, jobFishingGamePanel;
    Needed<Toggle> soundToggleBtn;
    Needed<Button> backToFarmButton, highScoreBtn, totalEarningBtn, FishingModeBtn, menuLeaderBoardBtn, privateTourBtn;
    Needed<Button> lobbyBaitBtn, lobbySpeedBtn, lobbyLearnBtn;
    Needed<Button> modeBackBtn, baitFishingStartBtn, speedFishingStartBtn, baitFishingLearnBtn, speedFishingLearnBtn;
    Needed<Button> jobFishingGameBackBtn, jobFishingGameLearnBtn, jobFishingGamestartBtn;

    Needed<GameObject> loader, platformMaintenancePanel;
    std::optional<Cover> cover;  // for `ShowLoader`
    Needed<Text> platformMaintenancePopupHeaderText;
    Needed<Button> platformMaintenancePanelOkayButton;

    Needed<Text> successMsgTxt, retryPanelText, startTimerText;
    Needed<Button> continueBtn, playAgain, joinTournamentBtn, closeBtn, retryScorePanelExitBtn, retryScorePanelPostBtn;
    Needed<GameObject> retryScorePanel, startCountDownTimerPanel;
    Needed<RectTransform> startTimerTextRectTransform;
    Needed<QuestWinningPopup> questWinningPopup;

    // --- Fields of the tournaments ---

    Maybe<SpeedFishingTournamentData> speedFishingTournamentData;
    std::string currentTournamentCode;  ///< of the tournament to be chosen when the list comes
    bool isPrivateTournamentEnded = false, isPvtTourStarts = false;
    bool isPaying = false;

    Needed<GameObject> sf_selectionPanel, sf_joinPanel, sf_PayConfirmPanel, sf_InsufficientBalPanel, sf_GamePanel;
    Needed<Button> sf_BackBtn, sf_freeTrialStartBtn, sf_tournamentStartBtn, sf_LearnBtn, sf_knowMoreBtn;
    Needed<Button> sf_JoinBackBtn, sf_joinKnowMoreBtn, sf_joinBtn, sf_PayGoBackBtn, sf_PayBtn;
    Needed<Text> sf_joinMsgTxt, sf_joinNoteTxt, sf_currentPoolTxt, sf_PayTitleTxt, sf_PayMsgTxt, sf_PayBtnTxt;
    Needed<Button> sf_InsufficientBalGoBackBtn, sf_InsufficientBalBuyBtn, sf_GameBackBtn, sf_GameLearnBtn,
        sf_GameStartBtn;

    Needed<GameObject> privateTourCodePanel, privateTourDetailsHolderPanel, privateTourDetailPanel,
        privateTourLeaderboardPanel, privateTourPoolPrizePanel, privateTourHistoryPanel;
    Needed<Button> privateTourKnowMoreBtn, privateTourCodeJoinBtn, privateTourCodePanelCloseBtn,
        privateTourCodePanelBackBtn;
    Needed<Text> privateTourCodePortfolioTxt, privateTourDetailsPortfolioTxt;
    Needed<InputField> privateTourCodeInputField, privateTourDetailsCodeInputField;
    Needed<Button> privateTourDetailsCloseBtn, privateTourDetailsBackBtn, privateTourCodeEnterBtn, privateTourPlayBtn,
        privateTourLeaderboardBtn;
    Needed<GameObject> currentTourFacts, chooseTourHint;  // of the chosen one, or the request to choose
    Needed<Text> currentTourName, currentTourTimeLeft, currentTourTimeLeftHolderText, currentTourPrize;
    Needed<GameObject> activeTourDetailsHolder, activeTourDetailsPrefab;
    Needed<Button> privateTourLboardPlayBtn, privateLboardPoolPrizeBtn, privateTourLboardHistoryBtn;
    Needed<Text> privateLboardTourNameText, privateLboardTimeText, privateLboardPoolPrizeText;
    Needed<GameObject> privateTourLeaderboardParentPanel, privateTourNoDataLBoardMidPanel, privateTourNoHistoryPanel;
    std::vector<Ref<Text>> privateprizePoolListText, privateHistoryPlayerNameListText, privateHistoryPrizePoolListText,
        privateHistoryTourNameText;
    Objects privateprizePoolObjList, privateHistoryPrizePoolObjList;

    // --- Fields of the leaderboards ---

    struct HistoryRow {
        Ref<Text> farmerNameText, farmerPrizeText;
        HARVALE_RECORD(HistoryRow, farmerNameText, farmerPrizeText)
    };

    bool isBaitFishingSelected = true;
    FishingLeaderboardType baitFishingLeaderBoardData, speedFishingLeaderBoardData;
    float totalRewardsEarned = 0;
    bool hasBoards = false;
    bool areBoardsFresh = false;  // no score was sent since they came
    std::string rewardImageUrl;   ///< on the cards of what the player has reached
    bool isFollowingPortfolio = false;
    HandlerId portfolioListener = 0;

    Needed<GameObject> highScorePanel, totalEarningPanel;
    Needed<Image> highScoreRewardImage, totalEarningRewardImage;
    Needed<Text> highScoreText, totalEarningText, menuTimeLeftTxt;
    Needed<Button> highScoreCloseBtn, highScoreShareBtn, totalEarningCloseBtn, totalEarningShareBtn;
    Needed<GameObject> leaderBoardPanel, leaderBoardItemParent, leaderBoardItemPrefab, leaderBoardMidPanel,
        prizePoolMidPanel, NoDataLBoardMidPanel;
    Needed<Button> lBoardPanelCloseBtn, lBoardPanelBackBtn, lBoardPanelPlayBtn, lBoardPanelKnowMoreBtn,
        lBoardPanelPrizePoolBtn;
    Needed<Toggle> lBoardBaitFishingBtn, lBoardSpeedFishingBtn;
    Needed<Text> lBoardPanelTimeLeftTxt, lBoardPoolPrizeTxt, lBPortfolioTxt;
    std::vector<Ref<Text>> prizePoolListText;
    Needed<Button> menuHistoryBtn, gameHistoryCloseBtn, gameHistoryBackBtn;
    Needed<GameObject> gameHistoryPanel, noDataMidPanel, dataMidPanel;
    Needed<RetryStrip> boardsMissing, historyMissing;
    Needed<Text> gameHistoryDateTxt, gameHistoryPortfolioTxt;
    std::vector<HistoryRow> gameHistoryPrizeList;
};

}  // namespace harvale
