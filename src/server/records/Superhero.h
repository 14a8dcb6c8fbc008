#pragma once
/// The superhero house: breeding and its feed.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// Feed that each generation takes.
struct BreedingFeedConfig {
    double gen1A_feed = 0, gen1B_feed = 0;

    HARVALE_RECORD(BreedingFeedConfig, gen1A_feed, gen1B_feed)
};

struct Breedings {
    int id = 0, totalDays = 0;
    std::string type;  ///< the generation
    int daysLeft = 0;
    std::string startedAt, readyAt, endedAt, cancelledAt;
    double feed = 0;
    int player = 0;
    std::string babyAsset, houseAsset, feedDate, maleAsset, femaleAsset;

    HARVALE_RECORD(Breedings, id, totalDays, type, daysLeft, startedAt, readyAt, endedAt, cancelledAt, feed, player,
                   babyAsset, houseAsset, feedDate, maleAsset, femaleAsset)
};

struct ActiveBreedingsList {
    std::vector<Breedings> breedings;

    HARVALE_RECORD(ActiveBreedingsList, breedings)
};

struct BreedingFeedings {
    int id = 0;
    std::string createdAt, updatedAt, feedType;
    double feedAmount = 0;
    int breeding = 0;
    std::string feedAsset;

    HARVALE_RECORD(BreedingFeedings, id, createdAt, updatedAt, feedType, feedAmount, breeding, feedAsset)
};

struct BreedingFeedHistoryList {
    std::vector<BreedingFeedings> feedings;

    HARVALE_RECORD(BreedingFeedHistoryList, feedings)
};

/// How the baby of a pair looks.
struct ShBabyAssetDetail {
    std::string eggImg, babyImg, babyName, babyGender;

    HARVALE_RECORD(ShBabyAssetDetail, eggImg, babyImg, babyName, babyGender)
};

}  // namespace harvale
