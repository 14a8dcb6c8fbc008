#pragma once
/// What the running step points at: an object of the farm, elements of the interface, and the card that a tap has
/// opened beside the object.

#include "hud/PointedElements.h"
#include "hud/Spotlight.h"

namespace harvale {

class StepGoals {
public:
    /// The object of the farm that the step points at, or null. Steps about its open card keep it.
    Ref<GameObject> highlightedObject;

    /// Sets the elements of the interface that the step points at.
    void SetPoints(std::vector<PointedElements::Finder> finders) { points.Set(std::move(finders)); }
    /// What to highlight in this frame, and where to put the hand.
    Spotlight::Goals Find();

private:
    PointedElements points;
};

}  // namespace harvale
