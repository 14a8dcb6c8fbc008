#pragma once
/// The farm, its balances and its layout: the records that nearly every feature reads.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

struct Farm {
    int id = 0;
    std::string name;
    std::string latLng;  ///< "latitude,longitude"
    std::string lat, lng;
    std::string code;  ///< players find and visit the farm by this code
    std::string description;
    int player = 0;

    HARVALE_RECORD(Farm, id, name, latLng, lat, lng, code, description, player)
};

/// A room of the superhero house.
struct ShRoom {
    int id = 0, roomNo = 0;
    std::string maleRemovedAt, femaleRemovedAt;
    int player = 0;
    std::string maleSh, femaleSh;

    HARVALE_RECORD(ShRoom, id, roomNo, maleRemovedAt, femaleRemovedAt, player, maleSh, femaleSh)
};

struct ShRooms {
    std::vector<ShRoom> rooms;

    HARVALE_RECORD(ShRooms, rooms)
};

/// The catalogue entry of anything that a player can own.
struct Asset {
    std::string id, name, type, image, category;
    bool feedable = false;
    std::string options;  ///< a JSON object as text
    bool deposit_enabled = false;
    double defaultPrice = 0;
    std::string defaultPriceCurrency;
    int shed = 0;  ///< the shed that houses this animal

    HARVALE_RECORD(Asset, id, name, type, image, category, feedable, options, deposit_enabled, defaultPrice,
                   defaultPriceCurrency, shed)
};

struct GameAssets {
    std::vector<Asset> assets;

    HARVALE_RECORD(GameAssets, assets)
};

struct AssetBalance {
    int id = 0;
    double balance = 0, locked = 0;
    int player = 0;
    Asset asset;

    HARVALE_RECORD(AssetBalance, id, balance, locked, player, asset)
};

struct PlayerAssets {
    std::vector<AssetBalance> balances;

    HARVALE_RECORD(PlayerAssets, balances)
};

/// A kind of object that can be placed.
struct AssetObject {
    int id = 0;
    std::string name, type, description, asset;

    HARVALE_RECORD(AssetObject, id, name, type, description, asset)
};

struct AssetObjects {
    std::vector<AssetObject> objects;

    HARVALE_RECORD(AssetObjects, objects)
};

/// A placed object.
struct ObjPosition {
    int id = 0;            ///< crops refer to it as `positionId`
    std::string position;  ///< a JSON object as text, see `Position`
    int player = 0;
    int objId = 0;  ///< an `AssetObject::id`

    HARVALE_RECORD(ObjPosition, id, position, player, objId)
};

struct ObjPositions {
    std::vector<ObjPosition> positions;

    HARVALE_RECORD(ObjPositions, positions)
};

/// What the JSON text in `ObjPosition::position` holds.
struct Position {
    float x = 0, y = 0;
    float d = 0;  ///< heading in degrees

    HARVALE_RECORD(Position, x, y, d)
};

struct NewGridPosition {
    int positionId = 0;
    std::string position;

    HARVALE_RECORD(NewGridPosition, positionId, position)
};

}  // namespace harvale
