#pragma once
/// Turning extracts into HVX, and HVX into pro assets.

#include <string>
#include <vector>

#include "engine/json/Fields.h"
#include "server/records/Farm.h"

namespace harvale {

/// A pro asset and what making it costs.
struct GcAsset {
    int id = 0;
    double gcAmount = 0;  ///< price in HVX
    Asset asset;
    std::string asset_id;
    double total_hvx_val = 0;
    double hvx_qty = 0;     ///< HVX for mining the asset
    double pmix_qty = 0;    ///< energy for mining the asset
    int time_required = 0;  ///< minutes

    HARVALE_RECORD(GcAsset, id, gcAmount, asset, asset_id, total_hvx_val, hvx_qty, pmix_qty, time_required)
};

struct GcAssets {
    std::string at;
    std::vector<GcAsset> gcAssets;

    HARVALE_RECORD(GcAssets, at, gcAssets)
};

struct GcExtract {
    int id = 0;
    double assetQty = 0;  ///< units for one HVX at difficulty 1
    Asset asset;

    HARVALE_RECORD(GcExtract, id, assetQty, asset)
};

struct GcExtracts {
    std::string at;
    std::vector<GcExtract> gcExtracts;
    double difficulty = 0;  ///< one unit gives 1 / (`assetQty` x `difficulty`) HVX
    int time = 0;           ///< hours that a conversion takes at difficulty 1

    HARVALE_RECORD(GcExtracts, at, gcExtracts, difficulty, time)
};

/// A conversion that runs on the server.
struct Conversion {
    int id = 0;
    std::string action;
    int assetAmount = 0;
    double gcAmount = 0, pMix = 0, difficulty = 0;
    std::string state;  ///< "in-progress" until the result is collected
    std::string comment;
    int time = 0;  ///< hours that the conversion takes
    std::string createdAt, endAt;
    int player = 0;
    std::string asset;

    HARVALE_RECORD(Conversion, id, action, assetAmount, gcAmount, pMix, difficulty, state, comment, time, createdAt,
                   endAt, player, asset)
};

}  // namespace harvale
