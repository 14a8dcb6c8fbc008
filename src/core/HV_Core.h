#pragma once
/// Small helpers that many farm features share, and the wobble of an object to which something happens.

#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

class HV_Core : public Component {
    HARVALE_COMPONENT(HV_Core)
public:
    static constexpr float defaultDragAltitutde = 0.5F;  ///< at which a dragged farm object floats
    static constexpr const char* defaultTimeFormat = "yyyy-MM-dd HH:mm:ss";

    /// True when a tap at the pointer would land on the interface and not on the farm.
    static bool IsPointerOverUIObject();

    static std::vector<Ref<GameObject>> GetAllChildrenObjs(const GameObject& target);
    /// For lists that are filled anew. The children count until the frame ends.
    static void DestroyAllChildren(GameObject& target);

    /// 2750000 is "2.75M", and "2M" when the decimals are trimmed. Numbers below 0 are written out.
    static std::string ConvertToDecimals(float value, bool needToTrimAfterDecimals);

    /// Opens the address in the system's browser, once for a double click.
    static void OpenLink(const std::string& url);

    /// Lets the object grow past its size for ten frames and snap back.
    void Wobble(Ref<GameObject> targetObj, float targetScale) { StartRoutine(RequestWobble(targetObj, targetScale)); }
    /// The same for a component that plays it itself.
    static Routine RequestWobble(Ref<GameObject> targetObj, float targetScale);
};

}  // namespace harvale
