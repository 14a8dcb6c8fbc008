/*
 * Plain data records with no behaviour of their own, in three separate trees. ReferralLadderData
 * joins the invited players, the stages and the reward sums, FeatureStatus wraps a list of
 * switches, and ReferralEarning pages through RewardItem entries. Nested records are held by
 * value, so each must be declared before the record that holds it. Every field is also named in
 * HARVALE_RECORD, so a new one belongs in both places.
 */
#pragma once
/// Invited players and their rewards, and which features are switched on.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

struct ReferralLadderStage {
    int stage = 0, referrer_commission = 0, referrer_xp = 0;
    // The record keeps only the raw text; the amounts need a parse of their own.
    std::string referrer_assets;  ///< JSON as text: whole amounts by asset id

    HARVALE_RECORD(ReferralLadderStage, stage, referrer_commission, referrer_xp, referrer_assets)
};

/// An invited player.
struct ReferralLadderHistoryItem {
    int id = 0, memberId = 0;
    std::string name, status, startAt, expiry;
    int notifyLimitDaily = 0, notifyLimit = 0;

    HARVALE_RECORD(ReferralLadderHistoryItem, id, memberId, name, status, startAt, expiry, notifyLimitDaily,
                   notifyLimit)
};

struct RewardEarned {
    // `total` is stored like the rest; nothing here adds it up or keeps it in step.
    int xp = 0, commission = 0, assets = 0, total = 0;

    HARVALE_RECORD(RewardEarned, xp, commission, assets, total)
};

struct ReferralLadderData {
    std::vector<ReferralLadderHistoryItem> history;
    std::vector<ReferralLadderStage> ladder;
    int currentStage = 0, nextAsset = 0;
    RewardEarned rewardEarned;

    HARVALE_RECORD(ReferralLadderData, history, ladder, currentStage, nextAsset, rewardEarned)
};

/// The platforms on which a feature is switched on.
struct FeatureStatusConfig {
    int id = 0;
    std::string featureId, featureName;
    // Independent flags that start false, so an unfilled record counts as off everywhere.
    bool android = false, ios = false, webgl = false, web = false;
    std::string description, options;

    HARVALE_RECORD(FeatureStatusConfig, id, featureId, featureName, android, ios, webgl, web, description, options)
};

struct FeatureStatus {
    // A list, not a map: finding a feature takes a search by `featureId`, and nothing here
    // prevents duplicates.
    std::vector<FeatureStatusConfig> feature;

    HARVALE_RECORD(FeatureStatus, feature)
};

struct Reward {
    std::string id, status, rewardAsset, quoteAsset;
    int quantity = 0, value = 0;
    std::string expiresOn;

    HARVALE_RECORD(Reward, id, status, rewardAsset, quoteAsset, quantity, value, expiresOn)
};

struct RewardFriend {
    std::string firstName, lastName;

    HARVALE_RECORD(RewardFriend, firstName, lastName)
};

struct RewardItem {
    std::string id, createdDate;
    Reward reward;
    std::string activityDetails;
    bool signupBonus = false;
    RewardFriend rewardFriend;

    HARVALE_RECORD(RewardItem, id, createdDate, reward, activityDetails, signupBonus, rewardFriend)
};

/// Not used by any request.
struct ReferralEarning {
    std::vector<RewardItem> rewards;
    int page = 0, limit = 0, totalPages = 0;

    HARVALE_RECORD(ReferralEarning, rewards, page, limit, totalPages)
};

}  // namespace harvale
