#include "engine/scene/RectTransform.h"

#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(RectTransform, Component, anchorMin, anchorMax, pivot, anchored, sizeDelta, depth)

const RectTransform* RectTransform::ParentRect() const {
    const GameObject* parent = object().parent();
    return parent ? parent->rect() : nullptr;
}

void RectTransform::Changed() {
    if (!HasObject()) return;
    transform().MarkMoved();
    // Marks the sizes of this element and all below it as outdated. `MarkMoved` marks their places independently:
    // either may be read first.
    const auto forget = [](const auto& self, GameObject& object) -> void {
        if (object.rect()) {
            if (!object.rect()->isSizeKnown) return;
            object.rect()->isSizeKnown = false;
        }
        for (GameObject* child : object.children()) self(self, *child);
    };
    forget(forget, object());
}

void RectTransform::SetAnchors(Vec2 min, Vec2 max) {
    if (anchorMin == min && anchorMax == max) return;
    anchorMin = min;
    anchorMax = max;
    Changed();
}

void RectTransform::SetPivot(Vec2 newPivot) {
    pivot = newPivot;
    Changed();
}

void RectTransform::SetAnchoredPosition(Vec2 position) {
    if (anchored == position) return;
    anchored = position;
    transform().MarkMoved();
}

void RectTransform::SetSizeDelta(Vec2 delta) {
    if (sizeDelta == delta) return;
    sizeDelta = delta;
    Changed();
}

void RectTransform::SetOffsetMin(Vec2 offset) {
    const Vec2 raised = offset - OffsetMin();
    sizeDelta -= raised;
    anchored += raised * (Vec2(1) - pivot);
    Changed();
}

void RectTransform::SetOffsetMax(Vec2 offset) {
    const Vec2 raised = offset - OffsetMax();
    sizeDelta += raised;
    anchored += raised * pivot;
    Changed();
}

Vec2 RectTransform::Size() const {
    if (!isSizeKnown) {
        const RectTransform* parent = ParentRect();
        size = sizeDelta + (parent ? parent->Size() * (anchorMax - anchorMin) : Vec2(0));
        isSizeKnown = true;
    }
    return size;
}

void RectTransform::SetSize(Vec2 wanted) {
    const RectTransform* parent = ParentRect();
    SetSizeDelta(wanted - (parent ? parent->Size() * (anchorMax - anchorMin) : Vec2(0)));
}

void RectTransform::SetInset(Edge edge, float inset, float length) {
    const int axis = edge == Edge::Left || edge == Edge::Right ? 0 : 1;
    const bool isFarEdge = edge == Edge::Right || edge == Edge::Top;
    anchorMin[axis] = anchorMax[axis] = isFarEdge ? 1 : 0;
    sizeDelta[axis] = length;
    anchored[axis] = isFarEdge ? -inset - length * (1 - pivot[axis]) : inset + length * pivot[axis];
    Changed();
}

Rect RectTransform::LocalRect() const {
    const Vec2 now = Size();
    return {-now.x * pivot.x, -now.y * pivot.y, now.x, now.y};
}

std::array<Vec3, 4> RectTransform::WorldCorners() const {
    const Rect r = LocalRect();
    const Transform& t = transform();
    return {t.ToWorld({r.x, r.y, 0}), t.ToWorld({r.x, r.y + r.height, 0}),
            t.ToWorld({r.x + r.width, r.y + r.height, 0}), t.ToWorld({r.x + r.width, r.y, 0})};
}

Vec2 RectTransform::ReferencePoint() const {
    const RectTransform* parent = ParentRect();
    if (!parent) return Vec2(0);
    return parent->Size() * (glm::mix(anchorMin, anchorMax, pivot) - parent->pivot);
}

Vec3 RectTransform::PositionInParent() const {
    return Vec3(ReferencePoint() + anchored, depth);
}

void RectTransform::SetPositionInParent(Vec3 position) {
    anchored = Vec2(position) - ReferencePoint();
    depth = position.z;
}

}  // namespace harvale
