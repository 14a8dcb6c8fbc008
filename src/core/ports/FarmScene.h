#pragma once
/// What other folders ask of the farm scene. Scenes without a farm give the default answers.

#include "core/ports/Port.h"
#include "engine/scene/Ref.h"

namespace harvale {

class GameObject;

struct FarmScenePort {
    Port<float()> cameraZoom{"cameraZoom", [] { return 180.F; }};
    Port<bool()> isThirdPersonView{"isThirdPersonView"};
    /// The panel with the actions for a tapped asset, at the bottom of the farm.
    Port<Ref<GameObject>()> assetActionPanel{"assetActionPanel"};
    /// True while the menu of a farm object is open, or the player is moving an object.
    Port<bool()> isObjectChosen{"isObjectChosen"};

    /// True while the player is asked for the farm's name, and until the game knows whether to ask. Other dialogs wait
    /// for that.
    Port<bool()> isFarmNameWanted{"isFarmNameWanted"};
    /// Shows the dialog for the farm's name again, if the player hasn't finished it.
    Port<void()> reopenFarmName{"reopenFarmName"};
};

inline FarmScenePort farmScenePort;

}  // namespace harvale
