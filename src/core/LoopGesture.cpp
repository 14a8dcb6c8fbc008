#include "core/LoopGesture.h"

namespace harvale {
namespace {

constexpr float shortestStep = 10;  // pixels
constexpr size_t fewestPoints = 12;
constexpr int loops = 5;

}  // namespace

void LoopGesture::Lift() {
    mDrawPoints.clear();
    mCirclesCount = 0;
}

bool LoopGesture::Draw(Vec2 point, Vec2 screen) {
    if (!mDrawPoints.empty() && glm::distance(mDrawPoints.back(), point) <= shortestStep) return false;
    mDrawPoints.push_back(point);
    if (mDrawPoints.size() < fewestPoints) return false;
    if (HasSharpTurn()) Lift();
    if (!IsLoop(screen)) return false;
    mDrawPoints.clear();
    if (++mCirclesCount < loops) return false;
    mCirclesCount = 0;
    return true;
}

/// True if the stroke turns by more than 90 degrees at some point.
bool LoopGesture::HasSharpTurn() const {
    for (size_t i = 2; i < mDrawPoints.size(); ++i) {
        const Vec2 before = mDrawPoints[i - 1] - mDrawPoints[i - 2];
        if (glm::dot(before, mDrawPoints[i] - mDrawPoints[i - 1]) < 0) return true;
    }
    return false;
}

/// True if the stroke is long enough and ends near its beginning.
bool LoopGesture::IsLoop(Vec2 screen) const {
    if (mDrawPoints.empty()) return false;
    const int sides = int(screen.x) + int(screen.y);
    float length = 0;
    for (size_t i = 1; i < mDrawPoints.size(); ++i) length += glm::distance(mDrawPoints[i - 1], mDrawPoints[i]);
    return length > float(sides / 4) && glm::distance(mDrawPoints.front(), mDrawPoints.back()) < float(sides / 8);
}

}  // namespace harvale
