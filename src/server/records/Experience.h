#pragma once
/// Levels, their leaderboard and what earns experience.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// One level of the list that the player works through.
struct XPStats {
    std::string league;
    int level = 0;
    std::string badge_url;
    double cpoints = 0;  ///< points that the player has
    double tpoints = 0;  ///< points that complete the level
    std::string status;  ///< "current" marks the player's own level

    HARVALE_RECORD(XPStats, league, level, badge_url, cpoints, tpoints, status)
};

struct XPLeaderboard {
    double xp_points = 0;
    std::string badge_url, league;
    int level = 0;
    std::string name;
    std::string code;  ///< the player's farm code

    HARVALE_RECORD(XPLeaderboard, xp_points, badge_url, league, level, name, code)
};

struct XPConfig {
    std::string action, asset;
    int quantity = 0;
    double xp_points = 0;
    int category = 0;  ///< how often the award is given

    HARVALE_RECORD(XPConfig, action, asset, quantity, xp_points, category)
};

struct XPLevelUpData {
    std::vector<XPStats> data;

    HARVALE_RECORD(XPLevelUpData, data)
};

struct XPLeaderboardsData {
    std::vector<XPLeaderboard> data;

    HARVALE_RECORD(XPLeaderboardsData, data)
};

/// Not used by the game.
struct XPConfigDataStored {
    std::string action, asset;
    int category = 0;
    DateTime givenTime;
    bool isGiven = false;

    HARVALE_RECORD(XPConfigDataStored, action, asset, category, givenTime, isGiven)
};

struct XPConfigData {
    std::vector<XPConfig> data;

    HARVALE_RECORD(XPConfigData, data)
};

}  // namespace harvale
