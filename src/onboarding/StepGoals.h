#pragma once
/// What the running step points at: an object of the farm, elements of the interface, and the card that a tap has
/// opened beside the object.

#include "onboarding/Spotlight.h"

namespace harvale {

class StepGoals {
public:
    /// On the farm; stays until the next step that points at another one.
    Ref<GameObject> highlightedObject;

    /// Addresses of elements. They may appear later, and come and go.
    void SetPoints(const std::vector<std::string>& addresses);
    /// As they are in this frame.
    Spotlight::Goals Find();

private:
    struct Point {
        std::string address;
        Ref<GameObject> element;
    };
    void LookForPoints();
    std::vector<Point> points;
    double lookAgainAt = 0;
};

}  // namespace harvale
