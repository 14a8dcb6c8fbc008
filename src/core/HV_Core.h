#pragma once
/// Small helpers that many farm features share, and an animation that wobbles an object.

#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

class HV_Core : public Component {
    HARVALE_COMPONENT(HV_Core)
public:
    static constexpr float defaultDragAltitutde = 0.5F;  ///< height at which a dragged farm object floats
    static constexpr const char* defaultTimeFormat = "yyyy-MM-dd HH:mm:ss";

    /// True when a tap at the pointer would land on the interface and not on the farm.
    static bool IsPointerOverUIObject();

    static std::vector<Ref<GameObject>> GetAllChildrenObjs(const GameObject& target);
    /// Empties an object before it is filled again. The destroyed children are still in it until the frame ends.
    static void DestroyAllChildren(GameObject& target);

    /// Returns "2.75M" for 2750000, or "2M" if the decimals are trimmed. Doesn't shorten negative numbers.
    static std::string ConvertToDecimals(float value, bool needToTrimAfterDecimals);

    /// Opens the address in the system's browser, once for a double click.
    static void OpenLink(const std::string& url);

    /// Grows the object to 1.2 times `targetScale` within ten frames, then snaps it to `targetScale`.
    void Wobble(Ref<GameObject> targetObj, float targetScale) { StartRoutine(RequestWobble(targetObj, targetScale)); }
    /// Returns the wobble as a routine, for callers that start it themselves.
    static Routine RequestWobble(Ref<GameObject> targetObj, float targetScale);
};

}  // namespace harvale
