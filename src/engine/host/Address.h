#pragma once
/// Names for everything in a running game, as testers write them; `docs/driving.md` lists the forms.
///
///     ShopPanelUi.closeBtn    CropDetailedPanel.tools[5]    CropView{3}.statusCanvas    ShopPanelUi.packsScreen/0
///     /GameScene/PlayerFarm/Buildings/Houses/Barn    text:Feed now    object:41    object:41/StatusCanvas

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/GameObject.h"

namespace harvale {

class Address {
public:
    struct Found {
        Ref<GameObject> object;
        std::string error;  ///< a sentence when nothing was found
        explicit operator bool() const { return bool(object); }
    };
    static Found Find(std::string_view address);

    /// A path that leads to this object now.
    static std::string Of(const GameObject& object);

    /// Finds the objects for addresses such as `object:41`; the farm sets it.
    using PlacedObjects = std::function<Ref<GameObject>(int64_t positionId)>;
    static void SetPlacedObjects(PlacedObjects placedObjects);
};

}  // namespace harvale
