#pragma once
/// Logs what happens to the hook. Each throw is a turn; a tournament's score is sent with all turns of its round. Other
/// components set the fields of the turn; `AddGameTurnLogs` closes it.

#include <vector>

#include "engine/scene/Singletons.h"
#include "server/records/MiniGames.h"

namespace harvale {

class GameDataLogs : public SingletonMono<GameDataLogs> {
    HARVALE_COMPONENT(GameDataLogs)
public:
    // The current turn.
    int fishId = 0, fishValue = 0, fishBonus = 0;
    DateTime hookReleaseTime, hookWaterTouchTime, hookFishTouchTime, hookStartPositionReturnTime;
    Vec3 hookReleasePosition{0}, hookWaterTouchPosition{0}, hookFishTouchPosition{0},
        hookStartPositionReturnPosition{0};
    bool isFishTouch = false, isBubbleTouch = false, isHookWaterTouch = false, isGamePaused = false;
    bool isHookThrew = false;  ///< a throw is being logged
    bool islogAdded = true;    ///< nothing has happened since the last turn was closed

    /// The round's turns so far.
    std::vector<FishingGameDataLog> fishingGameDataLogList;

    void ResetGameLogsData();
    /// Begins a new turn and sets all its times to now. Events that don't happen keep this time.
    void ResetGameTurnLogsData();
    void AddGameTurnLogs();
    void AddBubbleLogs(DateTime bubbleTouchTime, Vec3 bubblePosition, int bubbleValue);

    void OnGamePaused();
    void OnGameUnpaused();

private:
    void AddPauseDataLogs(double duration);

    std::vector<HookBubbleTouchList> hookBubbleTouchList;
    std::vector<GamePauseDurationList> gamePauseDurationLists;
    DateTime gamePauseStartTime, gamePauseEndTime;
};

}  // namespace harvale
