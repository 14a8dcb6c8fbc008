#include "minigames/fishing/FishingPointManager.h"

#include "analytics/AnalyticsConst.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/FishingAudioManager.h"
#include "core/HV_Core.h"
#include "engine/base/Clock.h"
#include "engine/text/Numbers.h"
#include "minigames/fishing/FishAi.h"
#include "minigames/fishing/FishAiManager.h"
#include "minigames/fishing/FisherMan.h"
#include "minigames/fishing/GameDataLogs.h"
#include "minigames/fishing/HookThrow.h"
#include "minigames/fishing/LakeUi.h"
#include "minigames/fishing/MiningJobFishingTask.h"
#include "minigames/hub/ShowPopup.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FishingPointManager, Component, fishingGameType, isFishingTournament, tournamentId,
                         isTargetScore, isReelLevelMax, isAutoPullReel, bonusFactor, isGameStarted, isWin, totalPoints,
                         targetPoints, gameTimeLimit, timeRemaining, baitLevel, totalFishCount, level_1, level_2,
                         level_3, previousCaughtFishLevel, caughtSameFishLevelCount, capturedFish, hookEndPoint,
                         storedFishContainer, bubblePoints, taskTargetPoints, taskGameTimeLimit)

namespace {

void Report(const char* event, const JsonValue& data = "") {
    if (MobileAnalyticsService::exists()) MobileAnalyticsService::instance()->LogPlayerEvent(event, data);
}

}  // namespace

std::string ClockText(float seconds) {
    return fmt::format("{:02} : {:02}", int(seconds) / 60, int(seconds) % 60);
}

std::string FinishTimeText(float secondsUsed) {
    const int minutes = int(secondsUsed) / 60, seconds = int(secondsUsed) % 60;
    return minutes <= 0 ? fmt::format("{} sec", seconds) : fmt::format("{} min {} sec", minutes, seconds);
}

// --- The visit -------------------------------------------------------------------------------------------------------

void FishingPointManager::OnClaimed() {
    startTime = Clock::Get().UnixMilliseconds();
}

void FishingPointManager::OnEnable() {
    Report(AnalyticsConst::FISHING_GAME_VISIT);
}

void FishingPointManager::OnDestroy() {
    const double spentSeconds = double(Clock::Get().UnixMilliseconds() - startTime) / 1000;
    AnalyticsManager::FishingGameVisitEvent(MiningJobFishingTask::isTask ? "job" : "tournament", spentSeconds,
                                            totalGamesPlayed, totalGamesCompleted);
    Report(AnalyticsConst::FISHING_SPENT_TIME, spentSeconds);
}

// --- The round -------------------------------------------------------------------------------------------------------

/// What the server says of the coming round. Where it says nothing, the last one's rules stay.
void FishingPointManager::UpdateTaskTargetPoints() {
    const bool isJob = MiningJobFishingTask::isTask;
    if (isJob) {
        targetPoints = taskTargetPoints;
        gameTimeLimit = taskGameTimeLimit;
    }
    const Shared<LaunchData> launch = AllAssetsData::exists() ? AllAssetsData::instance()->launchData : nullptr;
    if (launch && launch->settings.fishingConfig) {
        const Mine& mine = launch->settings.fishingConfig->mine;
        if (isJob && mine.gameTime > 0) {
            targetPoints = mine.targetScore;
            gameTimeLimit = float(mine.gameTime);
        } else if (fishingConfig) {
            targetPoints = fishingConfig->targetScore;
            gameTimeLimit = float(fishingConfig->gameTime);
        }
    }
    bubblePoints->SetActive(!isJob);
}

void FishingPointManager::ResetGame() {
    const Ref<HookThrow> hook = HookThrow::instance();
    if (hook->hookLoad == HookThrow::HookLoad::CARRYING) {
        HV_Core::DestroyAllChildren(*hookEndPoint);
        capturedFish = nullptr;
        hook->hookLoad = HookThrow::HookLoad::FREE;
    }
    FisherMan::instance()->BaitChange(0);
    hook->StopAiming();
    if (hook->isHookThrown) hook->StartAutoPull();
    FishAiManager::instance()->LoadFishesData(LakeUi::instance()->gameType);
    baitLevel = totalPoints = totalFishCount = 0;
    level_1 = level_2 = level_3 = 0;
    previousCaughtFishLevel = caughtSameFishLevelCount = 0;
    LakeUi::instance()->ResetBaitDisplay();
}

void FishingPointManager::StartGame() {
    RestartRoutine(round, Play());
}

Routine FishingPointManager::Play() {
    isGameStarted = true;
    isWin = false;
    ++totalGamesPlayed;
    timeRemaining = gameTimeLimit;
    timerIsRunning = true;
    FisherMan::instance()->BaitChange(baitLevel);
    co_await Seconds(timeRemaining);
    timeRemaining = 0;  // not a rounding error more
    LakeUi::instance()->ShowTimeLeft(0);
    isWin = !isTargetScore;
    EndGame(isWin);
}

void FishingPointManager::StopRound() {
    timerIsRunning = isGameStarted = false;
    StopRoutine(round);
}

void FishingPointManager::StopGame() {
    StopRound();
}

void FishingPointManager::EndGame(bool playerWon) {
    ++totalGamesCompleted;
    const float secondsUsed = gameTimeLimit - timeRemaining;
    timeRemaining = 0;
    HookThrow::instance()->EndGameStopPulling();
    StopRound();
    LakeUi::instance()->EndGame(playerWon, FinishTimeText(secondsUsed));
    Report(AnalyticsConst::FISHING_GAME_SCORE, fmt::format("Time: {}/{}\nResult: {}", int(secondsUsed),
                                                           NumberText(gameTimeLimit), playerWon ? "win" : "loss"));
}

void FishingPointManager::OnFrame() {
    if (!timerIsRunning) return;
    LakeUi::instance()->ShowTimeLeft(timeRemaining);
    timeRemaining -= Clock::Get().FrameSeconds();
    if (timeRemaining > 0) return;
    timeRemaining = 0;
    timerIsRunning = false;
}

void FishingPointManager::IncrementPoint(int points) {
    totalPoints += points;
    LakeUi::instance()->UpdateScore(totalPoints);
}

// --- A fish on the hook ----------------------------------------------------------------------------------------------

void FishingPointManager::UpdateFishReelSpeed(int fishLevel) {
    const float speeds[] = {0, reelSpeedSmall, reelSpeedMed, reelSpeedLarge};
    const float speed = fishLevel >= 1 && fishLevel <= MAX_REEL_LEVEL ? speeds[fishLevel] : 0;
    const Ref<HookThrow> hook = HookThrow::instance();
    hook->currentPullBackWithFishValue = speed == 0 ? hook->pullBackWithFishValue : speed;
}

std::string FishingPointManager::GetFishType() const {
    static constexpr const char* names[] = {"", "Small", "Medium", "Big"};
    const int level = FishAiManager::instance()->GetFishLevel(capturedFishId);
    return level >= 1 && level <= MAX_REEL_LEVEL ? names[level] : "";
}

void FishingPointManager::FishShowCanvas() {
    if (!capturedFish) {
        const Ref<GameDataLogs> logs = GameDataLogs::instance();
        if (logs->isHookThrew) logs->AddGameTurnLogs();
        return;
    }
    const Ref<FishAi> fish = capturedFish->GetComponent<FishAi>();
    capturedFishId = fish->GetFishId();
    capturedFishLevel = fish->GetLevel();
    capturedFishObjId = fish->GetObjectInstanceId();
    if (isReelLevelMax) return Carry();
    LakeUi::instance()->ShowCaughtFishPanel("You caught a " + GetFishType() + " fish!", capturedFishLevel,
                                            fish->GetImageUrl());
}

void FishingPointManager::Carry() {
    if (!capturedFish) return;  // a second tap
    const int points = FishAiManager::instance()->GetFishPoints(capturedFishLevel);
    const Ref<GameDataLogs> logs = GameDataLogs::instance();
    const Ref<LakeUi> lakeUi = LakeUi::instance();
    logs->isFishTouch = true;
    logs->fishId = capturedFishId;
    logs->fishValue = points;
    FishingAudioManager::instance()->Play(FishingAudioManager::FISH_CLAIM_SOUND);
    FisherMan::instance()->BaitChange(0);
    HookThrow::instance()->hookLoad = HookThrow::HookLoad::FREE;
    lakeUi->ResetBaitDisplay();
    lakeUi->EnablePullUi();
    IncrementPoint(points);
    ShowPopup(lakeUi->fishDisplay, false);
    lakeUi->swapPanels(1);
    CaptureFishToManager();
    CheckForBonus(capturedFishLevel);
    logs->AddGameTurnLogs();
    lakeUi->CaughtUpdateFishDetails();
}

void FishingPointManager::CaptureFishToManager() {
    const Ref<FishAiManager> manager = FishAiManager::instance();
    ++totalFishCount;
    int* const counts[] = {nullptr, &level_1, &level_2, &level_3};
    const int level = manager->GetFishLevel(capturedFishId);
    if (level >= 1 && level <= MAX_REEL_LEVEL) ++*counts[level];
    manager->SetGrabbingPoint(capturedFishId, capturedFishObjId, storedFishContainer);
    updateFishCount(level);
    manager->RemoveFish(capturedFishId, capturedFishObjId);
    capturedFish = nullptr;
    capturedFishId = 0;
}

/// Only a fish that is carried in ends a round with a target: neither bubbles nor its own bonus do.
void FishingPointManager::updateFishCount(int level) {
    LakeUi::instance()->ShowFishMarks(level);
    if (!isTargetScore || totalPoints < targetPoints) return;
    isWin = true;
    EndGame(true);
}

void FishingPointManager::CheckForBonus(int level) {
    if (level != previousCaughtFishLevel || caughtSameFishLevelCount == bonusFactor) caughtSameFishLevelCount = 0;
    previousCaughtFishLevel = level;
    ++caughtSameFishLevelCount;
    if (caughtSameFishLevelCount != bonusFactor) return;
    const int bonus = BonusOf(level);
    GameDataLogs::instance()->fishBonus = bonus;
    IncrementPoint(bonus);
    LakeUi::instance()->ShowBonus(bonus);
}

int FishingPointManager::BonusOf(int level) const {
    return level == 3 ? bonusLarge : level == 2 ? bonusMed : level == 1 ? bonusSmall : 0;
}

void FishingPointManager::UseBait() {
    if (!capturedFish) return;
    const Ref<FishAiManager> manager = FishAiManager::instance();
    const Ref<LakeUi> lakeUi = LakeUi::instance();
    FishingAudioManager::instance()->Play(FishingAudioManager::FISH_CLAIM_SOUND);
    FisherMan::instance()->BaitChange(manager->GetFishLevel(capturedFishId));
    ShowPopup(lakeUi->fishDisplay, false);
    lakeUi->swapPanels(1);
    manager->RemoveFish(capturedFishId, capturedFishObjId);
    GameObject::Destroy(std::exchange(capturedFish, nullptr));
    HookThrow::instance()->hookLoad = HookThrow::HookLoad::FREE;
    lakeUi->UpdateBaitDisplay(manager->GetFishImageUrl(capturedFishId), GetFishType());
    const Ref<GameDataLogs> logs = GameDataLogs::instance();
    logs->fishId = capturedFishId;
    logs->isFishTouch = true;
    logs->AddGameTurnLogs();
}

}  // namespace harvale
