#pragma once
/// What the services below the farm scene ask of it; the quiet answers stand for a scene without a farm.

#include "core/ports/Port.h"
#include "engine/scene/Ref.h"

namespace harvale {

class GameObject;

struct FarmScenePort {
    Port<float()> cameraZoom{"cameraZoom", [] { return 180.F; }};
    Port<bool()> isThirdPersonView{"isThirdPersonView"};
    /// The panel with what can be done with an asset, one of the farm's bottom panels.
    Port<Ref<GameObject>()> assetActionPanel{"assetActionPanel"};
    /// The player is busy with something on the farm: its menu is open, or he is arranging it.
    Port<bool()> isObjectChosen{"isObjectChosen"};

    /// The player is asked for the farm's name, or it is not known yet whether that is needed. It goes first.
    Port<bool()> isFarmNameWanted{"isFarmNameWanted"};
    /// Brings that dialog back, when it is still wanted.
    Port<void()> reopenFarmName{"reopenFarmName"};
};

inline FarmScenePort farmScenePort;

}  // namespace harvale
