#pragma once
/// Feed mills and crafting.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// The account behind a farm or a mill.
struct Owner {
    int id = 0;
    std::string uid, email, firstName, lastName;
    int level = 0;
    std::string role, group, status;

    HARVALE_RECORD(Owner, id, uid, email, firstName, lastName, level, role, group, status)
};

/// A mill on offer.
struct Mill {
    int millOwnerId = 0;
    std::string millLabel;  ///< sent back to the server with an order
    int waitingTime = 0;    ///< minutes until the mill is free

    HARVALE_RECORD(Mill, millOwnerId, millLabel, waitingTime)
};

/// An order at a mill.
struct CropGrinding {
    int id = 0;
    std::string createdAt, updatedAt, millLabel;
    int cropAmount = 0;
    float fee = 0;
    int grindingTime = 0;  ///< minutes
    std::string requestedAt;
    std::string startedAt;  ///< empty while the order waits in the mill's queue
    std::string endedAt, status;
    int player = 0;
    std::string cropAsset;
    int millOwner = 0;
    std::string millOwnerName;
    int waitingTime = 0;      ///< minutes
    std::string currentTime;  ///< the server's time; shows the progress since `startedAt`

    HARVALE_RECORD(CropGrinding, id, createdAt, updatedAt, millLabel, cropAmount, fee, grindingTime, requestedAt,
                   startedAt, endedAt, status, player, cropAsset, millOwner, millOwnerName, waitingTime, currentTime)
};

struct Grinding {
    std::vector<CropGrinding> cropGrindings;

    HARVALE_RECORD(Grinding, cropGrindings)
};

struct RecipeItem {
    std::string asset;
    int qty = 0;

    HARVALE_RECORD(RecipeItem, asset, qty)
};

/// A recipe. It takes all default ingredients, and the player chooses one of the pro and one of the normal ones. Breed
/// feed has no normal ones.
struct CraftConfig {
    int recipeId = 0;
    std::string imageUrl;
    std::vector<RecipeItem> recipeDefaultAssets, recipeProAssets, recipeNormalAssets;

    HARVALE_RECORD(CraftConfig, recipeId, imageUrl, recipeDefaultAssets, recipeProAssets, recipeNormalAssets)
};

struct BreedAsset {
    int amount = 0;
    std::string type, asset_id;

    HARVALE_RECORD(BreedAsset, amount, type, asset_id)
};

struct BreedFeed {
    int id = 0;
    std::string status;
    std::vector<BreedAsset> assets;

    HARVALE_RECORD(BreedFeed, id, status, assets)
};

}  // namespace harvale
