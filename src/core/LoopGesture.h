#pragma once
/// Recognises five closed loops drawn in one stroke: the gesture by which testers open the save screen of `LogToFile`.

#include <vector>

#include "engine/base/Math.h"

namespace harvale {

class LoopGesture {
public:
    /// Call it with each position of the finger or mouse, in pixels. True when the fifth loop closes.
    bool Draw(Vec2 point, Vec2 screen);
    /// Call it when the finger leaves the screen or a second one touches it: the count of loops begins again.
    void Lift();

private:
    bool HasSharpTurn() const;
    bool IsLoop(Vec2 screen) const;

    std::vector<Vec2> mDrawPoints;
    int mCirclesCount = 0;
};

}  // namespace harvale
