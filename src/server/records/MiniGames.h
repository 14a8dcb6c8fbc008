#pragma once
/// Scores and limits of the mini-games.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

struct MiniGameCooldown {
    int max = 0;        ///< turns in a period
    int current = 0;    ///< turns left
    float buy_hvx = 0;  ///< price of new turns in HVX
    bool enabled = false;
    std::string cooldownStart, cooldownEnd;

    HARVALE_RECORD(MiniGameCooldown, max, current, buy_hvx, enabled, cooldownStart, cooldownEnd)
};

struct MiniGameCooldownList {
    MiniGameCooldown bait, wam, seed;

    HARVALE_RECORD(MiniGameCooldownList, bait, wam, seed)
};

/// A row of a mini-game's leaderboard.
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
    std::string reward;  ///< the part of the quest that was won

    HARVALE_RECORD(MiniGameQuestResult, win, reward)
};

struct MiniGameScoreResult {
    bool isQuest = false;
    MiniGameQuestResult quest;  ///< valid only when `isQuest`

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

/// One cast of the hook. All casts of a round are sent with its score.
struct FishingGameDataLog {
    int fishId = 0, fishValue = 0, fishBonus = 0;
    std::vector<GamePauseDurationList> gamePauseDurationList;
    DateTime hookReleaseTime, hookWaterTouchTime, hookFishTouchTime;
    std::vector<HookBubbleTouchList> hookBubbleTouchList;
    DateTime hookStartPositionReturnTime;
    bool isFishTouch = false, isBubbleTouch = false, wasGamePaused = false;
    std::string hookReleasePosition;  ///< JSON as text, like all positions here: {"x":1.5,"y":2,"z":0}
    std::string hookWaterTouchPosition, hookFishTouchPosition, hookStartPositionReturnPosition;

    HARVALE_RECORD(FishingGameDataLog, fishId, fishValue, fishBonus, gamePauseDurationList, hookReleaseTime,
                   hookWaterTouchTime, hookFishTouchTime, hookBubbleTouchList, hookStartPositionReturnTime, isFishTouch,
                   isBubbleTouch, wasGamePaused, hookReleasePosition, hookWaterTouchPosition, hookFishTouchPosition,
                   hookStartPositionReturnPosition)
};

}  // namespace harvale
