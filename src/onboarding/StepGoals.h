#pragma once
/// What the running step points at: an object of the farm, elements of the interface, and the card that a tap has
/// opened beside the object.

#include "hud/PointedElements.h"
#include "hud/Spotlight.h"

namespace harvale {

class StepGoals {
public:
    /// On the farm; stays until the next step that points at another one.
    Ref<GameObject> highlightedObject;

    /// Elements of the interface.
    void SetPoints(std::vector<PointedElements::Finder> finders) { points.Set(std::move(finders)); }
    /// As they are in this frame.
    Spotlight::Goals Find();

private:
    PointedElements points;
};

}  // namespace harvale
