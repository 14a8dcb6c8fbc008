#pragma once
/// Scores and limits of the mini-games.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

struct MiniGameCooldown {
    int max = 0;        ///< turns in a period
    int current = 0;    ///< turns left
    float buy_hvx = 0;  ///< price of new turns
    bool enabled = false;
    std::string cooldownStart, cooldownEnd;

    HARVALE_RECORD(MiniGameCooldown, max, current, buy_hvx, enabled, cooldownStart, cooldownEnd)
};

struct MiniGameCooldownList {
    MiniGameCooldown bait, wam, seed;

    HARVALE_RECORD(MiniGameCooldownList, bait, wam, seed)
};

/// A row.
struct MiniGameLeaderBoard {
    int rank = 0, member_id = 0;
    float reward = 0;
    int score = 0;
    std::string farm_name;
    int time_taken = 0;  ///< seconds
    std::string at;

    HARVALE_RECORD(MiniGameLeaderBoard, rank, member_id, reward, score, farm_name, time_taken, at)
};

struct MiniGameTopScore {
    int score = 0, member_id = 0;

    HARVALE_RECORD(MiniGameTopScore, score, member_id)
};

struct MiniGameLeaderboardData {
    std::vector<MiniGameLeaderBoard> leaderboard;
    MiniGameTopScore topScore;

    HARVALE_RECORD(MiniGameLeaderboardData, leaderboard, topScore)
};

struct MiniGameQuestResult {
    bool win = false;
    std::string reward;  ///< the part that was won

    HARVALE_RECORD(MiniGameQuestResult, win, reward)
};

struct MiniGameScoreResult {
    bool isQuest = false;
    MiniGameQuestResult quest;  ///< counts when `isQuest`

    HARVALE_RECORD(MiniGameScoreResult, isQuest, quest)
};

struct HookBubbleTouchList {
    DateTime bubbleTouchTime;
    std::string bubblePosition;
    int bubbleValue = 0;

    HARVALE_RECORD(HookBubbleTouchList, bubbleTouchTime, bubblePosition, bubbleValue)
};

struct GamePauseDurationList {
    DateTime gamePauseStartTime, gamePauseEndTime;
    double gamePauseDuration = 0;  ///< seconds

    HARVALE_RECORD(GamePauseDurationList, gamePauseStartTime, gamePauseEndTime, gamePauseDuration)
};

/// One cast of a fishing run; the run's score is sent with all of them.
struct FishingGameDataLog {
    int fishId = 0, fishValue = 0, fishBonus = 0;
    std::vector<GamePauseDurationList> gamePauseDurationList;
    DateTime hookReleaseTime, hookWaterTouchTime, hookFishTouchTime;
    std::vector<HookBubbleTouchList> hookBubbleTouchList;
    DateTime hookStartPositionReturnTime;
    bool isFishTouch = false, isBubbleTouch = false, wasGamePaused = false;
    std::string hookReleasePosition;  ///< positions are objects held as texts: {"x":1.5,"y":2,"z":0}
    std::string hookWaterTouchPosition, hookFishTouchPosition, hookStartPositionReturnPosition;

    HARVALE_RECORD(FishingGameDataLog, fishId, fishValue, fishBonus, gamePauseDurationList, hookReleaseTime,
                   hookWaterTouchTime, hookFishTouchTime, hookBubbleTouchList, hookStartPositionReturnTime, isFishTouch,
                   isBubbleTouch, wasGamePaused, hookReleasePosition, hookWaterTouchPosition, hookFishTouchPosition,
                   hookStartPositionReturnPosition)
};

}  // namespace harvale
