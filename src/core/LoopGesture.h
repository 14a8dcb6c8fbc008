#pragma once
/// Recognises five closed loops drawn in one stroke: the hidden sign of testers.

#include <vector>

#include "engine/base/Math.h"

namespace harvale {

class LoopGesture {
public:
    /// The finger or mouse is here now, in pixels. True when the last loop has closed.
    bool Draw(Vec2 point, Vec2 screen);
    /// The finger was lifted, or another one came: all loops are forgotten.
    void Lift();

private:
    bool HasSharpTurn() const;
    bool IsLoop(Vec2 screen) const;

    std::vector<Vec2> mDrawPoints;
    int mCirclesCount = 0;
};

}  // namespace harvale
