#pragma once
/// Marks a piece of the farm's heads-up display that lies where toasts show: it makes room for them.

#include <functional>

#include "engine/scene/GameObject.h"

namespace harvale {

class HidesBehindToast : public Component {
    HARVALE_COMPONENT(HidesBehindToast)
public:
    /// While this holds, toasts neither hide the piece nor bring it back.
    std::function<bool()> isInUse = [] { return false; };
};

}  // namespace harvale
