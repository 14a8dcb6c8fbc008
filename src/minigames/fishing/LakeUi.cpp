#include "minigames/fishing/LakeUi.h"

#include "analytics/MobileAnalyticsService.h"
#include "core/AudioManager.h"
#include "core/HV_Core.h"
#include "core/ImageLoadHelper.h"
#include "engine/input/Input.h"
#include "minigames/fishing/BaitFishingSignPanel.h"
#include "minigames/fishing/FishAiManager.h"
#include "minigames/fishing/FishingSceneConst.h"
#include "minigames/fishing/GameDataLogs.h"
#include "minigames/fishing/HookThrow.h"
#include "minigames/fishing/MiningJobFishingTask.h"
#include "minigames/hub/QuestWinningPopup.h"
#include "minigames/hub/ShowPopup.h"
#include "minigames/hub/WayToFarm.h"
#include "mining/HandOffs.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(
    LakeUi, Component,
    (OnReelPressDown, OnReelPressUp, GoBack, ResetBackClickFishPanelState, GotoNextOnboardingScreen, ShowLoader,
     OpenBaitFishingQuestGame, TryAgain, PowerSliderVisibility, swapPanels, BackToFarm),
    gameType, powerSlider, fishDisplay, pauseFishingGameButton, throwPower, powerIndicator, beforeThrow, afterThrow,
    timeupPanel, successPanel, scoreDetailsHolder, baitDetailsHolder, reelPullBtn, pullHint, useBaitBtn, carryBtn,
    fishImage, timeFill, fishType, FishPoint, timerTxt, timeLimitTxt, timeUpMessage, scoreText, sFishMark1, sFishMark2,
    sFishMark3, mFishMark1, mFishMark2, bFishMark1, timeupPanelExitButton, tryAgain, pausePanelExitButton,
    pausePanelResumeButton, bonusText, bonusTxtPlayer, pausePanel, baitLabelText, baitImageHolder, defaultBaitSprite,
    caughtFishDetailsHolder, caughedLargeFishCountTxt, caughedMedFishCountTxt, caughedSmallFishCountTxt,
    bonusFishDetailsHolder, fishBonusCountTxt, bonusFishTypeTxt, bonusHintTxt, bonusFishImg, bonusFishEmptySprite,
    bonusFishLargeSprite, bonusFishMedSprite, bonusFishSmallSprite, bonusProgressDivideHolder, bonusProgressFillHolder,
    howToPlayeHolder, howToPlayeFishingHolder, howToPlayeBaitFishingHolder, howToPlayeSpeedFishingHolder,
    howToPlayFishingScreens, howToPlayBaitFishingScreens, howToPlaySpeedFishingScreens, howToPlayContinueBtn,
    howToPlayCloseBtn, fishingGameHomePanel, fishingLobbyPanel, fishingModesPanel, jobFishingGamePanel, soundToggleBtn,
    backToFarmButton, highScoreBtn, totalEarningBtn, FishingModeBtn, lobbyBaitBtn, lobbySpeedBtn, lobbyLearnBtn,
    menuLeaderBoardBtn, privateTourBtn, modeBackBtn, baitFishingStartBtn, speedFishingStartBtn, baitFishingLearnBtn,
    speedFishingLearnBtn, jobFishingGameBackBtn, jobFishingGameLearnBtn, jobFishingGamestartBtn, loader,
    platformMaintenancePanel, platformMaintenancePopupHeaderText, platformMaintenancePanelOkayButton, successMsgTxt,
    retryPanelText, startTimerText, continueBtn, playAgain, joinTournamentBtn, closeBtn, retryScorePanelExitBtn,
    retryScorePanelPostBtn, retryScorePanel, startCountDownTimerPanel, startTimerTextRectTransform, questWinningPopup,
    isBaitFishingSelected, sf_selectionPanel, sf_joinPanel, sf_PayConfirmPanel, sf_InsufficientBalPanel, sf_GamePanel,
    sf_BackBtn, sf_freeTrialStartBtn, sf_tournamentStartBtn, sf_LearnBtn, sf_knowMoreBtn, sf_JoinBackBtn,
    sf_joinKnowMoreBtn, sf_joinBtn, sf_PayGoBackBtn, sf_PayBtn, sf_joinMsgTxt, sf_joinNoteTxt, sf_currentPoolTxt,
    sf_PayTitleTxt, sf_PayMsgTxt, sf_PayBtnTxt, sf_InsufficientBalGoBackBtn, sf_InsufficientBalBuyBtn, sf_GameBackBtn,
    sf_GameLearnBtn, sf_GameStartBtn, privateTourCodePanel, privateTourDetailsHolderPanel, privateTourDetailPanel,
    privateTourLeaderboardPanel, privateTourPoolPrizePanel, privateTourHistoryPanel, privateTourKnowMoreBtn,
    privateTourCodeJoinBtn, privateTourCodePanelCloseBtn, privateTourCodePanelBackBtn, privateTourCodePortfolioTxt,
    privateTourDetailsPortfolioTxt, privateTourCodeInputField, privateTourDetailsCodeInputField,
    privateTourDetailsCloseBtn, privateTourDetailsBackBtn, privateTourCodeEnterBtn, privateTourPlayBtn,
    privateTourLeaderboardBtn, currentTourFacts, chooseTourHint, currentTourName, currentTourTimeLeft,
    currentTourTimeLeftHolderText, currentTourPrize, activeTourDetailsHolder, activeTourDetailsPrefab,
    privateTourLboardPlayBtn, privateLboardPoolPrizeBtn, privateTourLboardHistoryBtn, privateLboardTourNameText,
    privateLboardTimeText, privateLboardPoolPrizeText, privateTourLeaderboardParentPanel,
    privateTourNoDataLBoardMidPanel, privateTourNoHistoryPanel, privateprizePoolListText,
    privateHistoryPlayerNameListText, privateHistoryPrizePoolListText, privateHistoryTourNameText,
    privateprizePoolObjList, privateHistoryPrizePoolObjList, rewardImageUrl, highScorePanel, totalEarningPanel,
    highScoreRewardImage, totalEarningRewardImage, highScoreText, totalEarningText, menuTimeLeftTxt, highScoreCloseBtn,
    highScoreShareBtn, totalEarningCloseBtn, totalEarningShareBtn, leaderBoardPanel, leaderBoardItemParent,
    leaderBoardItemPrefab, leaderBoardMidPanel, prizePoolMidPanel, NoDataLBoardMidPanel, lBoardPanelCloseBtn,
    lBoardPanelBackBtn, lBoardPanelPlayBtn, lBoardPanelKnowMoreBtn, lBoardPanelPrizePoolBtn, lBoardBaitFishingBtn,
    lBoardSpeedFishingBtn, lBoardPanelTimeLeftTxt, lBoardPoolPrizeTxt, lBPortfolioTxt, prizePoolListText,
    menuHistoryBtn, gameHistoryCloseBtn, gameHistoryBackBtn, gameHistoryPanel, noDataMidPanel, dataMidPanel,
    gameHistoryDateTxt, gameHistoryPortfolioTxt, gameHistoryPrizeList, boardsMissing, historyMissing)

namespace {

constexpr const char* DEFAULT_BONUS_HINT_TXT = "* Catch {} same type of fishes in a row to get bonus points";
constexpr const char* BONUS_HINT_TXT = "* Catch {} more {} fish{} in a row to get {} bonus points";
constexpr const char* BONUS_ACHIEVED_TXT = "Woohoo! You have got {} bonus points.";

FishingPointManager& Round() {
    return *FishingPointManager::instance();
}

void Show(std::initializer_list<Ref<GameObject>> objects, bool isShown = true) {
    for (const Ref<GameObject>& object : objects) object->SetActive(isShown);
}
void Hide(std::initializer_list<Ref<GameObject>> objects) {
    Show(objects, false);
}

/// So many copies of the first child.
void MakeSteps(GameObject& holder, int count) {
    while (int(holder.ChildCount()) < count) GameObject::Clone(*holder.Child(0), holder);
    for (size_t i = 0; i < holder.ChildCount(); ++i) holder.Child(i)->SetActive(int(i) < count);
}

}  // namespace

void LakeUi::OnStart() {
    Run(CheckTournament());
    ChooseRoute();
    WireRound();
    WireResults();
    WireTournaments();
    WireLeaderboards();
    OpenBaitFishingLeaderboard();  // its time and prizes are known already
}

/// A job goes first; a quest then keeps waiting.
void LakeUi::ChooseRoute() {
    const bool isJob = MiningJobFishingTask::isTask;
    fishingLobbyPanel->SetActive(!isJob);
    jobFishingGamePanel->SetActive(isJob);
    if (isJob) return;
    if (!HandOffs::isQuestMiniGame) return RefreshRecords();
    HandOffs::isQuestMiniGame = false;
    OpenBaitFishingQuestGame();
}

void LakeUi::OnTap(const Ref<Button>& button, void (LakeUi::*action)()) {
    button->onClick.Add([this, action] { (this->*action)(); });
}

void LakeUi::WireRound() {
    for (const Ref<Button>& button : {FishingModeBtn, lobbyBaitBtn, lobbySpeedBtn}) {
        OnTap(button, &LakeUi::OpenFishingModesPanel);
    }
    OnTap(lobbyLearnBtn, &LakeUi::OpenBaitFishingHowToPlay);
    OnTap(modeBackBtn, &LakeUi::CloseFishingModesPanel);
    OnTap(baitFishingStartBtn, &LakeUi::OpenBaitSignPanel);
    OnTap(baitFishingLearnBtn, &LakeUi::OpenBaitFishingHowToPlay);
    OnTap(speedFishingLearnBtn, &LakeUi::OpenSpeedFishingHowToPlay);
    OnTap(jobFishingGameLearnBtn, &LakeUi::OpenFishingHowToPlay);
    OnTap(jobFishingGamestartBtn, &LakeUi::StartJobFishing);
    OnTap(howToPlayContinueBtn, &LakeUi::ContinueHowToPlay);
    OnTap(howToPlayCloseBtn, &LakeUi::CloseHowToPlay);
    OnTap(pauseFishingGameButton, &LakeUi::PauseFishingGame);
    OnTap(pausePanelResumeButton, &LakeUi::StayOnGame);
    for (const Ref<Button>& button : {backToFarmButton, jobFishingGameBackBtn}) OnTap(button, &LakeUi::BackToFarm);
    useBaitBtn->onClick.Add([] { Round().UseBait(); });
    carryBtn->onClick.Add([] { Round().Carry(); });
    platformMaintenancePanelOkayButton->onClick.Add([this] { ShowPopup(platformMaintenancePanel, false); });
    if (!AudioManager::exists()) return;
    soundToggleBtn->SetWithoutEvent(!AudioManager::instance()->isBGMMuted());
    soundToggleBtn->onChanged.Add([](bool) { AudioManager::instance()->ToggleAudioMusic(); });
}

void LakeUi::OnFrame() {
    if (HookThrow::instance()->isHookThrown && Input::Get().IsKeyPressed("S")) swapPanels(2);
}

/// A link or the end of the session may lead away from a paused round.
void LakeUi::OnDestroy() {
    Clock::Get().SetTimeScale(1);
}

// --- The ways of fishing ---------------------------------------------------------------------------------------------

/// How a way of fishing sets the round.
struct LakeUi::Mode {
    FishingPointManager::FishingGameType type;
    bool isSpeed = false;       ///< every fish bites, the reel turns by itself
    bool isTournament = false;  ///< the score is sent
    bool hasTarget = false;
    int tournamentId = 0;
};

void LakeUi::Begin(const Mode& mode) {
    const Shared<LaunchData> launch = AllAssetsData::instance()->launchData;
    if (!launch || !launch->settings.fishingConfig) return;
    const FishingConfigs& configs = *launch->settings.fishingConfig;
    currentFishingConfig = mode.isSpeed ? configs.speedFishing : configs.baitFishing;
    gameType = mode.isSpeed ? FishingSceneConst::SPEED_FISHING_MODE : FishingSceneConst::BAIT_FISHING_MODE;
    FishingPointManager& round = Round();
    round.UpdateFishingConfig(*currentFishingConfig);
    round.fishingGameType = mode.type;
    round.isFishingTournament = mode.isTournament;
    round.tournamentId = mode.tournamentId;
    round.isTargetScore = mode.hasTarget;
    round.isReelLevelMax = round.isAutoPullReel = mode.isSpeed;
    StartGame();
}

void LakeUi::StartJobFishing() {
    Begin({.type = FishingPointManager::FishingGameType::JOB, .hasTarget = true});
}

void LakeUi::StartBaitFishingTournament() {
    Begin({.type = FishingPointManager::FishingGameType::BAIT_TOURNAMENT, .isTournament = true});
}

void LakeUi::StartSpeedFishingFreeTrial() {
    Begin({.type = FishingPointManager::FishingGameType::SPEED_TRIAL, .isSpeed = true});
}

void LakeUi::StartSpeedTournament(int id) {
    Begin({.type = FishingPointManager::FishingGameType::SPEED_TOURNAMENT,
           .isSpeed = true,
           .isTournament = true,
           .tournamentId = id});
}

void LakeUi::StartPrivateFishingTournament(const std::string& mode) {
    Begin({.type = FishingPointManager::FishingGameType::PRIVATE_TOURNAMENT,
           .isSpeed = mode == FishingSceneConst::SPEED_FISHING_MODE,
           .isTournament = true,
           .tournamentId = Round().tournamentId});
}

void LakeUi::OpenFishingModesPanel() {
    fishingLobbyPanel->SetActive(false);
    fishingModesPanel->SetActive(true);
}

void LakeUi::CloseFishingModesPanel() {
    fishingModesPanel->SetActive(false);
    fishingLobbyPanel->SetActive(true);
    RefreshRecords();
}

void LakeUi::OpenBaitSignPanel() {
    if (BaitFishingSignPanel::IsNeeded())
        BaitFishingSignPanel::instance()->OpenPanel();
    else
        StartBaitFishingTournament();
}

void LakeUi::OpenBaitFishingQuestGame() {
    OpenFishingModesPanel();
    OpenBaitSignPanel();
}

// --- What a round shows ----------------------------------------------------------------------------------------------

void LakeUi::UpdateScore(int score) {
    const std::string before = scoreText->text();
    scoreText->SetText(Round().isTargetScore ? fmt::format("{}/{}", score, Round().targetPoints)
                                             : std::to_string(score));
    if (scoreText->text() != before && scoreText->IsObjectActive()) {
        RestartRoutine(scoreJump, HV_Core::RequestWobble(scoreText->object(), 1));
    }
}

void LakeUi::ShowTimeLeft(float seconds) {
    timerTxt->SetText(ClockText(seconds));
    const float limit = Round().GetGameTimeLimit();
    timeFill->SetFillAmount(limit > 0 ? seconds / limit : 0);
}

void LakeUi::ResetBaitDisplay() {
    ImageLoadHelper::LoadImage(defaultBaitSprite, baitImageHolder);
    baitLabelText->SetText("None");
}

void LakeUi::UpdateBaitDisplay(const std::string& imageUrl, const std::string& fishName) {
    ImageLoadHelper::LoadImage(imageUrl, baitImageHolder, 0, true);
    baitLabelText->SetText(fishName);
}

void LakeUi::swapPanels(int state) {
    const bool isOut = state == 2;
    beforeThrow->SetActive(!isOut);
    afterThrow->SetActive(isOut);
}

void LakeUi::ShowPullUi(bool isUsable) {
    reelPullBtn->SetInteractable(isUsable);
    pullHint->SetActive(isUsable);
}

void LakeUi::OnReelPressDown() {
    if (reelPullBtn->isInteractable()) HookThrow::instance()->OnHookPull();
}

void LakeUi::OnReelPressUp() {
    if (reelPullBtn->isInteractable()) HookThrow::instance()->OnHookPullStop();
}

void LakeUi::UpdateThrowPowerIndicator() {
    powerIndicator->SetFillAmount(throwPower->Value());
}

void LakeUi::ShowCaughtFishPanel(const std::string& type, int capturedFishLevel, const std::string& imageUrl) {
    fishType->SetText(type);
    FishPoint->SetText(fmt::format("{} Points", FishAiManager::instance()->GetFishPoints(capturedFishLevel)));
    ImageLoadHelper::LoadImage(imageUrl, fishImage, 0, true);
    ShowPopup(fishDisplay, Round().timeRemaining > 0);
    useBaitBtn->object().SetActive(capturedFishLevel == 1 || capturedFishLevel == 2);
}

void LakeUi::ShowBonus(int bonusPoints) {
    bonusText->SetText(fmt::format("+{} Bonus", bonusPoints));
    bonusTxtPlayer->Play();
}

/// A mark for each of the first fish of a size.
void LakeUi::ShowFishMarks(int level) {
    const FishingPointManager& round = Round();
    const struct {
        int level, count;
        const Ref<GameObject>& mark;
    } marks[] = {{1, 1, sFishMark1}, {1, 2, sFishMark2}, {1, 3, sFishMark3},
                 {2, 1, mFishMark1}, {2, 2, mFishMark2}, {3, 1, bFishMark1}};
    const int counts[] = {0, round.level_1, round.level_2, round.level_3};
    for (const auto& entry : marks) {
        if (entry.level == level && counts[level] == entry.count && entry.mark) entry.mark->SetActive(true);
    }
}

// --- Equal fish in a row ---------------------------------------------------------------------------------------------

void LakeUi::InitCaughtFishDetails() {
    const int length = Round().bonusFactor;
    Show({bonusFishDetailsHolder, caughtFishDetailsHolder}, length != 0);
    if (length != 0) {
        MakeSteps(*bonusProgressDivideHolder, length);
        MakeSteps(*bonusProgressFillHolder, length);
        bonusHintTxt->SetText(fmt::format(DEFAULT_BONUS_HINT_TXT, length));
    }
    CaughtUpdateFishDetails();
}

void LakeUi::CaughtUpdateFishDetails() {
    const FishingPointManager& round = Round();
    caughedLargeFishCountTxt->SetText(fmt::format("x{}", round.level_3));
    caughedMedFishCountTxt->SetText(fmt::format("x{}", round.level_2));
    caughedSmallFishCountTxt->SetText(fmt::format("x{}", round.level_1));
    if (round.bonusFactor != 0) ShowEqualFish(round.caughtSameFishLevelCount);
}

void LakeUi::ShowEqualFish(int count) {
    const FishingPointManager& round = Round();
    const struct {
        const char* name;
        int bonus;
        const std::string& sprite;
    } kinds[] = {{"", 0, bonusFishEmptySprite},
                 {"small", round.bonusSmall, bonusFishSmallSprite},
                 {"medium", round.bonusMed, bonusFishMedSprite},
                 {"large", round.bonusLarge, bonusFishLargeSprite}};
    const int level = round.previousCaughtFishLevel;
    const auto& kind = kinds[count > 0 && level >= 1 && level <= 3 ? level : 0];
    for (size_t i = 0; i < bonusProgressFillHolder->ChildCount(); ++i) {
        bonusProgressFillHolder->Child(i)->GetComponent<Image>()->SetEnabled(int(i) < count);
    }
    bonusFishTypeTxt->SetText(count > 0 ? kind.name : "? ?");
    fishBonusCountTxt->SetText(fmt::format("x{}", count));
    bonusFishImg->SetAddress(kind.sprite);
    const int missing = round.bonusFactor - count;
    if (count == 0) return bonusHintTxt->SetText(fmt::format(DEFAULT_BONUS_HINT_TXT, round.bonusFactor));
    if (missing == 0) {
        bonusHintTxt->SetText(fmt::format(BONUS_ACHIEVED_TXT, kind.bonus));
        return RestartRoutine(bonusReset, ResetBonusLevel());
    }
    bonusHintTxt->SetText(fmt::format(BONUS_HINT_TXT, missing, kind.name, missing >= 2 ? "es" : "", kind.bonus));
}

/// The full row is seen for a moment, but the next fish begins a new one.
Routine LakeUi::ResetBonusLevel() {
    Round().caughtSameFishLevelCount = 0;
    co_await Seconds(1);
    CaughtUpdateFishDetails();
}

// --- Pausing and leaving ---------------------------------------------------------------------------------------------

void LakeUi::PauseFishingGame() {
    GameDataLogs::instance()->OnGamePaused();
    Clock::Get().SetTimeScale(0);
    ShowPopup(pausePanel);
    ShowRoundFigures(false);
    Hide({beforeThrow, afterThrow});
}

void LakeUi::StayOnGame() {
    if (backClickFishPanelState) ShowPopup(fishDisplay);
    ShowPopup(pausePanel, false);
    ShowRoundFigures(true);
    swapPanels(HookThrow::instance()->isHookThrown ? 2 : 1);
    ResumeFishingGame();
}

void LakeUi::ResumeFishingGame() {
    GameDataLogs::instance()->OnGameUnpaused();
    Clock::Get().SetTimeScale(1);
}

void LakeUi::ShowRoundFigures(bool isShown) {
    scoreDetailsHolder->SetActive(isShown);
    Show({caughtFishDetailsHolder, bonusFishDetailsHolder}, isShown && Round().bonusFactor != 0);
    baitDetailsHolder->SetActive(isShown && !Round().isReelLevelMax);
}

void LakeUi::GoBack() {
    if (!fishDisplay->IsActive()) return;
    ShowPopup(fishDisplay, false);
    backClickFishPanelState = true;
}

void LakeUi::Restart() {
    ShowPopup(pausePanel, false);
    if (MiningJobFishingTask::isTask) return MiningJobFishingTask::instance()->ShowQuitConfirmation();
    Clock::Get().SetTimeScale(1);
    BackToLobby();
}

void LakeUi::BackToLobby() {
    StopRound();
    FishingPointManager& round = Round();
    round.UpdateTaskTargetPoints();
    round.ResetGame();
    Show({fishingGameHomePanel, fishingLobbyPanel, backToFarmButton->object()});
    Hide({fishingModesPanel, sf_selectionPanel, sf_joinPanel, sf_PayConfirmPanel, sf_GamePanel, retryScorePanel,
          successPanel, timeupPanel, fishDisplay, pauseFishingGameButton->object(), beforeThrow, afterThrow});
    questWinningPopup->Close();
    ShowRoundFigures(false);
    round.isFishingTournament = round.isTargetScore = false;
    round.tournamentId = 0;
    UpdateScore(round.totalPoints);
    ShowTimeLeft(round.GetGameTimeLimit());
    ForgetLinks();
    GameDataLogs::instance()->ResetGameLogsData();
    RefreshRecords();
}

/// The link that has brought the player here was followed.
void LakeUi::ForgetLinks() {
    const Ref<MobileAnalyticsService> links = MobileAnalyticsService::instance();
    if (!links) return;
    links->ResetTournamentData();
    links->ResetFishingDynamicLink();
}

void LakeUi::BackToFarm() {
    ForgetLinks();
    Clock::Get().SetTimeScale(1);
    for (const Ref<Button>& button : {timeupPanelExitButton, tryAgain}) button->SetInteractable(false);
    GoBackToFarm();
}

// --- How to play -----------------------------------------------------------------------------------------------------

void LakeUi::OpenFishingHowToPlay() {
    OpenHowToPlay(howToPlayeFishingHolder, howToPlayFishingScreens);
}
void LakeUi::OpenBaitFishingHowToPlay() {
    OpenHowToPlay(howToPlayeBaitFishingHolder, howToPlayBaitFishingScreens);
}
void LakeUi::OpenSpeedFishingHowToPlay() {
    OpenHowToPlay(howToPlayeSpeedFishingHolder, howToPlaySpeedFishingScreens);
}

void LakeUi::OpenHowToPlay(const Ref<GameObject>& holder, const Objects& screens) {
    Show({howToPlayeHolder, holder});
    currentOnboardScreens = screens;
    ShowHowToPlayScreen();
}

void LakeUi::ShowHowToPlayScreen() {
    for (size_t i = 0; i < currentOnboardScreens.size(); ++i) {
        currentOnboardScreens[i]->SetActive(int(i) == currentHowToPlayScreenIndex);
    }
}

void LakeUi::GotoNextOnboardingScreen() {
    ++currentHowToPlayScreenIndex;
    ShowHowToPlayScreen();
}

void LakeUi::ContinueHowToPlay() {
    if (currentHowToPlayScreenIndex + 1 >= int(currentOnboardScreens.size()))
        CloseHowToPlay();
    else
        GotoNextOnboardingScreen();
}

void LakeUi::CloseHowToPlay() {
    for (const Ref<GameObject>& screen : currentOnboardScreens) screen->SetActive(false);
    Hide({howToPlayeHolder, howToPlayeFishingHolder, howToPlayeBaitFishingHolder, howToPlayeSpeedFishingHolder});
    currentHowToPlayScreenIndex = 0;
    fishingGameHomePanel->SetActive(true);
}

void LakeUi::UpdateMaintenancePopupHeaderWithFeatureName(const std::string& featureName) {
    platformMaintenancePopupHeaderText->SetText(featureName + " is paused");
}

}  // namespace harvale
