#pragma once
/// What the catalogue knows of one asset.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// A pair in which the exchange trades the asset.
struct AssetMarket {
    std::string baseUnit, quoteUnit;
};

struct AssetDetails {
    std::string id, name;
    std::string image;     ///< its address
    std::string type;      ///< in the server's words: "male_superhero"...
    std::string category;  ///< one of the first texts of `AssetIds`
    int shedId = 0;        ///< where the animal lives
    bool feedable = false;
    std::string options;  ///< of its blockchain, as the server sent them

    double totalBalance = 0;
    double availableBalance = 0;
    double lockedBalance = 0;  ///< held by the exchange, or by what the player has just begun

    double price = 0;  ///< of one, in `currency`
    std::string currency;
    bool isAvailableInMarket = false;
    std::string priceChangePercentage = "0.0";
    std::string defaultMarketId;  ///< where to buy and sell it
    std::vector<AssetMarket> assetMarkets;
    bool isAvailableInStore = false;
    bool isAvailableInStorePack = false;
    bool isProAsset = false;  ///< can be had for tokens

    bool isDeployableOnFarm = false;
    int objectId = 0;  ///< its kind on the farm, an `AssetObject::id`
    int deployedCount = 0;

    int tokenId = -1;             ///< -1 for none
    std::string currencyNetwork;  ///< "erc721"...; "" for none
};

/// What `AssetDetails::options` holds.
struct AssetDetailsOptions {
    std::string standard;
    int token_id = 0;

    HARVALE_RECORD(AssetDetailsOptions, standard, token_id)
};

}  // namespace harvale
