#include "minigames/fishing/FishingPointManager.h"

#include "analytics/AnalyticsConst.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/FishingAudioManager.h"
#include "engine/base/Clock.h"
#include "engine/text/Numbers.h"
#include "minigames/fishing/FishAi.h"
#include "minigames/fishing/FishAiManager.h"
#include "minigames/fishing/FisherMan.h"
#include "minigames/fishing/GameDataLogs.h"
#include "minigames/fishing/HookThrow.h"
#include "minigames/fishing/LakeUi.h"
#include "minigames/fishing/MiningJobFishingTask.h"
#include "minigames/fishing/RoundDisplay.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FishingPointManager, Component, isGameStarted, isWin, totalPoints, targetPoints, gameTimeLimit,
                         timeRemaining, baitLevel, totalFishCount, level_1, level_2, level_3, previousCaughtFishLevel,
                         caughtSameFishLevelCount, capturedFish, storedFishContainer, bubblePoints, ownTargetPoints,
                         ownGameTimeLimit, taskTargetPoints, taskGameTimeLimit)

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

void FishingPointManager::UpdateTaskTargetPoints() {
    const bool isJob = MiningJobFishingTask::isTask;
    bubblePoints->SetActive(!isJob);
    targetPoints = isJob ? taskTargetPoints : ownTargetPoints;
    gameTimeLimit = isJob ? taskGameTimeLimit : ownGameTimeLimit;
    const auto take = [this](const auto& said) {
        if (said.gameTime <= 0) return false;
        targetPoints = said.targetScore;
        gameTimeLimit = float(said.gameTime);
        return true;
    };
    const Shared<LaunchData> launch = AllAssetsData::exists() ? AllAssetsData::instance()->launchData : nullptr;
    const bool hasJobRules = isJob && launch && launch->settings.fishingConfig;
    if (!hasJobRules || !take(launch->settings.fishingConfig->mine)) take(rules.config);
}

void FishingPointManager::ResetGame() {
    const Ref<HookThrow> hook = HookThrow::instance();
    LoseFish();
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
    timeRemaining = 0;  // removes the rounding error of `OnFrame`
    RoundDisplay::instance()->ShowTimeLeft(0);
    isWin = !rules.isTargetScore;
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
    RoundDisplay::instance()->ShowTimeLeft(timeRemaining);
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
    const float speeds[] = {0, rules.config.reelSpeedsmall, rules.config.reelSpeedemed, rules.config.reelSpeedlarge};
    const float speed = fishLevel >= 1 && fishLevel <= MAX_REEL_LEVEL ? speeds[fishLevel] : 0;
    const Ref<HookThrow> hook = HookThrow::instance();
    hook->currentPullBackWithFishValue = speed == 0 ? hook->pullBackWithFishValue : speed;
}

const FishAi& FishingPointManager::Fish() const {
    return *capturedFish->GetComponent<FishAi>();
}

void FishingPointManager::LoseFish() {
    GameObject::Destroy(std::exchange(capturedFish, nullptr));
}

std::string FishingPointManager::GetFishType() const {
    static constexpr const char* names[] = {"", "Small", "Medium", "Big"};
    const int level = Fish().GetLevel();
    return level >= 1 && level <= MAX_REEL_LEVEL ? names[level] : "";
}

void FishingPointManager::FishShowCanvas() {
    if (!capturedFish) {
        const Ref<GameDataLogs> logs = GameDataLogs::instance();
        if (logs->isHookThrew) logs->AddGameTurnLogs();
        return;
    }
    if (rules.isSpeed) return Carry();
    LakeUi::instance()->ShowCaughtFishPanel("You caught a " + GetFishType() + " fish!", Fish().GetLevel(),
                                            Fish().GetImageUrl());
}

void FishingPointManager::Carry() {
    if (!capturedFish) return;  // ignores a second tap
    const int level = Fish().GetLevel(), points = FishAiManager::instance()->GetFishPoints(level);
    const Ref<GameDataLogs> logs = GameDataLogs::instance();
    const Ref<LakeUi> lakeUi = LakeUi::instance();
    logs->isFishTouch = true;
    logs->fishId = Fish().GetFishId();
    logs->fishValue = points;
    FishingAudioManager::instance()->Play(FishingAudioManager::FISH_CLAIM_SOUND);
    FisherMan::instance()->BaitChange(0);
    lakeUi->ResetBaitDisplay();
    lakeUi->EnablePullUi();
    IncrementPoint(points);
    RoundDisplay::instance()->HideCaughtFishPanel();
    lakeUi->swapPanels(1);
    CaptureFishToManager();
    CheckForBonus(level);
    logs->AddGameTurnLogs();
    lakeUi->CaughtUpdateFishDetails();
}

void FishingPointManager::CaptureFishToManager() {
    const Ref<FishAiManager> manager = FishAiManager::instance();
    const int id = Fish().GetFishId(), objectId = Fish().GetObjectInstanceId(), level = Fish().GetLevel();
    ++totalFishCount;
    int* const counts[] = {nullptr, &level_1, &level_2, &level_3};
    if (level >= 1 && level <= MAX_REEL_LEVEL) ++*counts[level];
    manager->SetGrabbingPoint(id, objectId, storedFishContainer);
    capturedFish = nullptr;
    updateFishCount(level);
    manager->RemoveFish(id, objectId);
}

/// Ends a round with a target once the score has reached it. Points from bubbles and bonuses count, but only the next
/// fish that the player keeps ends the round.
void FishingPointManager::updateFishCount(int level) {
    RoundDisplay::instance()->ShowFishMarks(level);
    if (!rules.isTargetScore || totalPoints < targetPoints) return;
    isWin = true;
    EndGame(true);
}

void FishingPointManager::CheckForBonus(int level) {
    if (level != previousCaughtFishLevel || caughtSameFishLevelCount == rules.config.bonusFactor)
        caughtSameFishLevelCount = 0;
    previousCaughtFishLevel = level;
    ++caughtSameFishLevelCount;
    if (caughtSameFishLevelCount != rules.config.bonusFactor) return;
    const int bonus = BonusOf(level);
    GameDataLogs::instance()->fishBonus = bonus;
    IncrementPoint(bonus);
    LakeUi::instance()->ShowBonus(bonus);
}

int FishingPointManager::BonusOf(int level) const {
    const FishingConfig& config = rules.config;
    return level == 3 ? config.bonusLarge : level == 2 ? config.bonusMed : level == 1 ? config.bonusSmall : 0;
}

void FishingPointManager::UseBait() {
    if (!capturedFish) return;
    const Ref<LakeUi> lakeUi = LakeUi::instance();
    const Ref<GameDataLogs> logs = GameDataLogs::instance();
    FishingAudioManager::instance()->Play(FishingAudioManager::FISH_CLAIM_SOUND);
    FisherMan::instance()->BaitChange(Fish().GetLevel());
    RoundDisplay::instance()->HideCaughtFishPanel();
    lakeUi->swapPanels(1);
    lakeUi->UpdateBaitDisplay(Fish().GetImageUrl(), GetFishType());
    logs->fishId = Fish().GetFishId();
    logs->isFishTouch = true;
    logs->AddGameTurnLogs();
    FishAiManager::instance()->RemoveFish(Fish().GetFishId(), Fish().GetObjectInstanceId());
    LoseFish();
}

}  // namespace harvale
