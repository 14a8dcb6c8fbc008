#pragma once
/// The catalogue's record of one asset.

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
    std::string image;     ///< address of the picture
    std::string type;      ///< in the server's words: "male_superhero"...
    std::string category;  ///< one of the first texts of `AssetIds`
    int shedId = 0;        ///< where the animal lives
    bool feedable = false;
    std::string options;  ///< data of its blockchain, as the server sent them

    double totalBalance = 0;
    double availableBalance = 0;
    double lockedBalance = 0;  ///< placed on the farm, at work, held by the exchange, or just spent

    double price = 0;  ///< price of one unit, in `currency`
    std::string currency;
    bool isAvailableInMarket = false;
    std::string priceChangePercentage = "0.0";
    std::string defaultMarketId;  ///< where the asset is bought and sold
    std::vector<AssetMarket> assetMarkets;
    bool isAvailableInStore = false;
    bool isAvailableInStorePack = false;
    bool isProAsset = false;  ///< can be mined in one go, for HVX and energy

    bool isDeployableOnFarm = false;
    int objectId = 0;  ///< kind of its objects on the farm, an `AssetObject::id`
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
