#include "minigames/fishing/GameDataLogs.h"

#include "core/HV_Timer.h"
#include "engine/text/Numbers.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GameDataLogs, Component, fishId, fishValue, fishBonus, isFishTouch, isBubbleTouch,
                         isHookWaterTouch, isGamePaused, isHookThrew, islogAdded)

namespace {

DateTime Now() {
    return HV_Timer::exists() ? HV_Timer::instance()->GetCurrentTime() : DateTime();
}

std::string PositionAsText(Vec3 place) {
    return fmt::format(R"({{"x":{},"y":{},"z":{}}})", NumberText(place.x), NumberText(place.y), NumberText(place.z));
}

}  // namespace

void GameDataLogs::ResetGameLogsData() {
    fishingGameDataLogList.clear();
    gamePauseDurationLists.clear();
    ResetGameTurnLogsData();
}

void GameDataLogs::ResetGameTurnLogsData() {
    isHookThrew = isFishTouch = isBubbleTouch = isHookWaterTouch = isGamePaused = false;
    fishBonus = fishId = fishValue = 0;
    hookBubbleTouchList.clear();
    hookReleaseTime = hookWaterTouchTime = hookFishTouchTime = hookStartPositionReturnTime = Now();
    hookReleasePosition = hookWaterTouchPosition = hookFishTouchPosition = hookStartPositionReturnPosition = Vec3(0);
}

void GameDataLogs::AddGameTurnLogs() {
    fishingGameDataLogList.push_back({
        .fishId = fishId,
        .fishValue = fishValue,
        .fishBonus = fishBonus,
        .gamePauseDurationList = std::exchange(gamePauseDurationLists, {}),
        .hookReleaseTime = hookReleaseTime,
        .hookWaterTouchTime = hookWaterTouchTime,
        .hookFishTouchTime = hookFishTouchTime,
        .hookBubbleTouchList = std::exchange(hookBubbleTouchList, {}),
        .hookStartPositionReturnTime = hookStartPositionReturnTime,
        .isFishTouch = isFishTouch,
        .isBubbleTouch = isBubbleTouch,
        .wasGamePaused = isGamePaused,
        .hookReleasePosition = PositionAsText(hookReleasePosition),
        .hookWaterTouchPosition = PositionAsText(hookWaterTouchPosition),
        .hookFishTouchPosition = PositionAsText(hookFishTouchPosition),
        .hookStartPositionReturnPosition = PositionAsText(hookStartPositionReturnPosition),
    });
    islogAdded = true;
    ResetGameTurnLogsData();
}

void GameDataLogs::AddBubbleLogs(DateTime bubbleTouchTime, Vec3 bubblePosition, int bubbleValue) {
    islogAdded = false;
    hookBubbleTouchList.push_back({bubbleTouchTime, PositionAsText(bubblePosition), bubbleValue});
}

void GameDataLogs::OnGamePaused() {
    isGamePaused = true;
    islogAdded = false;
    gamePauseStartTime = Now();
}

void GameDataLogs::OnGameUnpaused() {
    if (!isGamePaused) return;
    gamePauseEndTime = Now();
    AddPauseDataLogs((gamePauseEndTime - gamePauseStartTime).Seconds());
}

void GameDataLogs::AddPauseDataLogs(double duration) {
    gamePauseDurationLists.push_back({gamePauseStartTime, gamePauseEndTime, duration});
}

}  // namespace harvale
