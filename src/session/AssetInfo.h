#pragma once
/// What is known of one object on a farm: which asset it is and where it stands.

#include <string>

#include "engine/scene/Component.h"
#include "session/AssetType.h"

namespace harvale {

struct AssetInfo {
    int objectId = 0;    ///< the object's kind, an `AssetObject::id`
    int positionId = 0;  ///< an `ObjPosition::id`
    std::string id;      ///< the asset's id
    std::string name, image;
    AssetType type = AssetType::Crop;  ///< set by the object's template; the catalogue's lists may lack it
    float xPos = 0, yPos = 0;          ///< x and z in the world
    float angle = 0;                   ///< yaw in degrees

    HARVALE_RECORD(AssetInfo, objectId, positionId, id, name, image, type, xPos, yPos, angle)
};

/// Stores an object's `AssetInfo` at the object itself.
class PlacedAsset : public Component {
    HARVALE_COMPONENT(PlacedAsset)
public:
    AssetInfo info;
};

}  // namespace harvale
