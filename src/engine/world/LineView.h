#pragma once
/// A line through points: the farm's grid, a fishing line, a beam.

#include <vector>

#include "engine/draw/DrawList.h"
#include "engine/draw/Palette.h"
#include "engine/scene/GameObject.h"

namespace harvale {

class LineView : public Component {
    HARVALE_COMPONENT(LineView)
public:
    using ListedAs = LineView;

    /// When false, the points are relative to the object.
    bool isInWorld = true;

    const std::vector<Vec3>& Points() const { return points; }
    /// Replaces all points. A moving line calls it in every frame, so it reuses the memory of the points before.
    void SetPoints(std::span<const Vec3> through) { points.assign(through.begin(), through.end()); }
    void SetPoint(size_t index, Vec3 point) { points.at(index) = point; }
    void SetWidth(float width) { SetWidths(width, width); }
    void SetWidths(float start, float end);
    void SetColor(Color color) { SetColors(color, color); }
    void SetColors(Color start, Color end);

    void AddTo(DrawList& list) const;

private:
    std::vector<Vec3> points;
    float startWidth = 0.1F, endWidth = 0.1F;
    Color startColor, endColor;
    mutable std::vector<Vec3> placed;
};

}  // namespace harvale
