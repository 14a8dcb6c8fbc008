#pragma once
/// Sheds, health and feeding.

#include <memory>
#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

struct AssetDetails;

struct AnimalShed {
    int id = 0;
    std::string name;
    bool enabled = false;

    HARVALE_RECORD(AnimalShed, id, name, enabled)
};

struct AnimalSheds {
    std::vector<AnimalShed> animalSheds;

    HARVALE_RECORD(AnimalSheds, animalSheds)
};

struct AnimalHealth {
    std::string asset;
    float health = 0;  ///< percent

    HARVALE_RECORD(AnimalHealth, asset, health)
};

struct AnimalHealths {
    std::vector<AnimalHealth> animalHealths;

    HARVALE_RECORD(AnimalHealths, animalHealths)
};

/// The feeding of one shed.
struct AnimalFeed {
    int id = 0;
    std::string createdAt, updatedAt;
    int animalCount = 0;
    std::string feededAt, status;
    int player = 0;
    int shed = 0;  ///< an `AnimalShed::id`

    HARVALE_RECORD(AnimalFeed, id, createdAt, updatedAt, animalCount, feededAt, status, player, shed)
};

struct AnimalFeedsList {
    std::vector<AnimalFeed> animalFeeds;

    HARVALE_RECORD(AnimalFeedsList, animalFeeds)
};

struct Extracts {
    int cmilk = 0, gc = 0;

    HARVALE_RECORD(Extracts, cmilk, gc)
};

struct AnimalFeeding {
    AnimalFeed animalFeed;
    Extracts extracts;

    HARVALE_RECORD(AnimalFeeding, animalFeed, extracts)
};

/// An animal that is paused grazes instead of being fed.
struct AnimalFeedPause {
    int id = 0;
    std::string createdAt, updatedAt;
    bool paused = false;
    std::string lastActionAt;
    int player = 0;
    std::string asset;

    HARVALE_RECORD(AnimalFeedPause, id, createdAt, updatedAt, paused, lastActionAt, player, asset)
};

/// All pauses, or the one that was just changed.
struct AnimalFeedPauseList {
    std::vector<AnimalFeedPause> feedPauses;
    AnimalFeedPause feedPause;

    HARVALE_RECORD(AnimalFeedPauseList, feedPauses, feedPause)
};

/// An offer to restore the health of one kind of animal.
struct RestoreAnimalUniqueData {
    std::string asset_id;
    Decimal hvx_price;  ///< for one animal
    double health = 0;  ///< percent
    double restored_health = 0;
    int count = 0;  ///< number of such animals
    std::shared_ptr<AssetDetails> details;

    /// The animal's record in the catalogue, looked up until there is one and then kept in `details`.
    std::shared_ptr<AssetDetails> GetAssetDetails();

    HARVALE_RECORD(RestoreAnimalUniqueData, asset_id, hvx_price, health, restored_health, count)
};

/// A change of an animal's health.
struct AnimalHealthData {
    std::string asset;
    float healthChangeBy = 0, prevHealth = 0;
    std::string createdAt;

    HARVALE_RECORD(AnimalHealthData, asset, healthChangeBy, prevHealth, createdAt)
};

}  // namespace harvale
