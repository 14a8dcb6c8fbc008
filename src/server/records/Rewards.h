#pragma once
/// The daily wheel, seasonal quests and mystery boxes.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// A prize of the wheel.
struct AssetList {
    std::string id, iconUrl;

    HARVALE_RECORD(AssetList, id, iconUrl)
};

/// The player's wheel today. `SpinWheelLaunchConfig` in the launch data has the prices of further spins.
struct SpinWheelConfig {
    std::vector<AssetList> assetList;
    int historyId = 0;  ///< passed to `GetSpinWheelResult`
    int spinLeft = 0, completedSpins = 0;
    std::string msg;

    HARVALE_RECORD(SpinWheelConfig, assetList, historyId, spinLeft, completedSpins, msg)
};

struct SpinWheelResult {
    int id = 0;
    std::string createdAt, updatedAt, status;
    int spin = 0, quantity = 0;
    std::string currency;
    DateTime spinAt;
    int player = 0;
    std::string asset;  ///< "blnt" = no prize

    HARVALE_RECORD(SpinWheelResult, id, createdAt, updatedAt, status, spin, quantity, currency, spinAt, player, asset)
};

struct MiniGame {
    int id = 0;
    std::string name;

    HARVALE_RECORD(MiniGame, id, name)
};

struct QuestExtra {
    std::string claimChestImg, claimAssetImg, claimTitle, claimDesc, endChestImg, endTitle, endDesc, name, img_url;

    HARVALE_RECORD(QuestExtra, claimChestImg, claimAssetImg, claimTitle, claimDesc, endChestImg, endTitle, endDesc,
                   name, img_url)
};

/// A mini-game in which parts of the quest are won.
struct QuestGames {
    int id = 0, quest_id = 0;
    int mini_game_id = 0;  ///< 1 fishing, 2 whack-a-mole, 3 seed drop
    std::string game_text;
    OrderedMap<QuestExtra> extras;
    std::string start_at, end_at, created_at, updated_at;

    HARVALE_RECORD(QuestGames, id, quest_id, mini_game_id, game_text, extras, start_at, end_at, created_at, updated_at)
};

struct Quest {
    int id = 0;
    std::string name;
    bool inapp = false;  ///< its link opens `inapp_screen`, not `linkurl`
    std::string inapp_screen, linkurl, img_url, description;
    QuestExtra extras;
    bool enabled = false;
    std::string start_at, end_at, created_at, updated_at;
    std::vector<QuestGames> games;
    std::vector<std::string> rewardsWon;  ///< parts of the quest that the player has won
    bool canClaim = false, claimed = false;
    int totalClaimed = 0, totalSupply = 0;

    HARVALE_RECORD(Quest, id, name, inapp, inapp_screen, linkurl, img_url, description, extras, enabled, start_at,
                   end_at, created_at, updated_at, games, rewardsWon, canClaim, claimed, totalClaimed, totalSupply)
};

struct SeasonalEventQuest {
    std::vector<MiniGame> miniGames;
    std::vector<Quest> quests;

    HARVALE_RECORD(SeasonalEventQuest, miniGames, quests)
};

struct MysteryboxReward {
    std::string id;
    int qty = 0, limit = 0, cat = 0;

    HARVALE_RECORD(MysteryboxReward, id, qty, limit, cat)
};

struct MysBoxData {
    int id = 0;
    int enabled = 0;           ///< 0 hides the box
    int level = 0;             ///< 1 to 3
    int total_limit = 0;       ///< boxes left
    OrderedMap<int> extracts;  ///< the box's price in each asset that can pay for it
    std::vector<MysteryboxReward> rewards;
    DateTime created_at, updated_at;

    HARVALE_RECORD(MysBoxData, id, enabled, level, total_limit, extracts, rewards, created_at, updated_at)
};

struct MysteryBox {
    std::vector<MysBoxData> mysBoxData;

    HARVALE_RECORD(MysteryBox, mysBoxData)
};

}  // namespace harvale
