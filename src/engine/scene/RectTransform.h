#pragma once
/// The rectangle of an interface element: anchored to its parent's rectangle, in canvas units, y upwards.

#include "engine/scene/Component.h"

namespace harvale {

class RectTransform : public Component {
    HARVALE_COMPONENT(RectTransform)
public:
    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    Vec2 Pivot() const { return pivot; }
    /// Anchors may lie outside 0..1. Offsets stay as they are.
    void SetAnchors(Vec2 min, Vec2 max);
    void SetPivot(Vec2 pivot);

    /// Position of the pivot relative to the anchors' reference point.
    Vec2 AnchoredPosition() const { return anchored; }
    void SetAnchoredPosition(Vec2 position);
    /// Size in addition to what the anchors span.
    Vec2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vec2 delta);

    /// Distance from the lower left anchor to the lower left corner; `OffsetMax` is that of the upper right ones.
    Vec2 OffsetMin() const { return anchored - sizeDelta * pivot; }
    Vec2 OffsetMax() const { return anchored + sizeDelta * (Vec2(1) - pivot); }
    void SetOffsetMin(Vec2 offset);
    void SetOffsetMax(Vec2 offset);

    Vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// Gives the whole rectangle this size, whatever the anchors; the pivot stays.
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }

    enum class Edge { Left, Right, Top, Bottom };
    /// Anchors the element to one edge of its parent, at this distance and with this size along that axis.
    void SetInset(Edge edge, float inset, float size);

    /// The rectangle relative to its pivot.
    Rect LocalRect() const;
    /// The four corners in the world: lower left, upper left, upper right, lower right.
    std::array<Vec3, 4> WorldCorners() const;

private:
    friend class Transform;
    friend class GameObject;
    Vec3 PositionInParent() const;
    void SetPositionInParent(Vec3 position);
    Vec2 ReferencePoint() const;
    const RectTransform* ParentRect() const;
    void Changed();

    Vec2 anchorMin{0.5F}, anchorMax{0.5F}, pivot{0.5F}, anchored{0}, sizeDelta{100};
    float depth = 0;
    mutable Vec2 size{0};
    mutable bool isSizeKnown = false;
};

}  // namespace harvale
