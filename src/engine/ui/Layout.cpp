#include "engine/ui/Layout.h"

#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Hasher.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(LayoutElement, Component, minimum, preferred, flexible, isIgnored)
HARVALE_DEFINE_COMPONENT(LayoutGroup, Component, padding, alignment)
HARVALE_DEFINE_COMPONENT(SizeFitter, Component, horizontal, vertical)

namespace {

const LayoutElement* LayoutElementOn(const GameObject& object) {
    for (const Component* component : object.components()) {
        if (component->type().role == Role::LayoutElement && component->isEnabled()) {
            return static_cast<const LayoutElement*>(component);
        }
    }
    return nullptr;
}

/// Keeps the opinion with the highest priority, and the larger one of two equal ones.
struct Opinion {
    float value = 0;
    int priority = INT_MIN;
    void Hear(float other, int otherPriority) {
        if (other < 0 || otherPriority < priority || (otherPriority == priority && other <= value)) return;
        value = other;
        priority = otherPriority;
    }
};

}  // namespace

SizeHint LayoutElement::SizeHintAlong(Axis axis) const {
    return {minimum[int(axis)], preferred[int(axis)], flexible[int(axis)]};
}

// --- Groups ----------------------------------------------------------------------------------------------------------

void LayoutGroup::MarkForRebuild() {
    arrangedHash = 0;
}

const std::vector<RectTransform*>& LayoutGroup::Members() const {
    members.clear();
    for (const GameObject* child : object().children()) {
        if (!child->IsActiveSelf() || !child->rect()) continue;
        const LayoutElement* element = LayoutElementOn(*child);
        if (!element || !element->isIgnored) members.push_back(child->rect());
    }
    return members;
}

SizeHint LayoutGroup::SizeHintOf(const RectTransform& child, Axis axis) {
    SizeHint hint;
    if (!Layout::Ask(child, axis, hint)) hint.minimum = hint.preferred = child.Size()[int(axis)];
    return hint;
}

void LayoutGroup::Place(RectTransform& child, Axis axis, float position, float size) const {
    const int a = int(axis);
    const bool isHorizontal = axis == Axis::Horizontal;
    const float edge = isHorizontal ? 0 : 1;
    const float pivot = child.Pivot()[a];
    const float anchored = isHorizontal ? position + size * pivot : -position - size * (1 - pivot);
    const bool isThere = child.AnchorMin()[a] == edge && child.AnchorMax()[a] == edge && child.SizeDelta()[a] == size &&
                         child.AnchoredPosition()[a] == anchored;
    // Avoids needless moves, which recalculate everything below the element.
    if (!isThere) child.SetInset(isHorizontal ? RectTransform::Edge::Left : RectTransform::Edge::Top, position, size);
}

void LayoutGroup::Place(RectTransform& child, Axis axis, float position) const {
    Place(child, axis, position, child.Size()[int(axis)]);
}

float LayoutGroup::AlignmentAlong(Axis axis) const {
    const int step = axis == Axis::Horizontal ? alignment % 3 : alignment / 3;
    return float(step) * 0.5F;
}

size_t LayoutGroup::CurrentHash() const {
    Hasher hash;
    hash.Add(rect().Size()).Add(padding).Add(size_t(alignment)).Add(SettingsHash());
    for (const GameObject* child : object().children()) {
        if (!child->IsActiveSelf() || !child->rect()) continue;
        hash.Add(size_t(child->InstanceId())).Add(child->rect()->Size()).Add(Vec2(child->transform.LocalScale()));
        if (const LayoutElement* element = LayoutElementOn(*child)) {
            hash.Add(element->minimum).Add(element->preferred).Add(element->flexible).Add(size_t(element->isIgnored));
        }
    }
    return hash.Value();
}

// --- Rows and columns ------------------------------------------------------------------------------------------------

HARVALE_DEFINE_COMPONENT(LineLayout, LayoutGroup, axis, spacing, fitsChildWidth, fitsChildHeight, expandsChildWidth,
                         expandsChildHeight, countsChildScale)

size_t LineLayout::SettingsHash() const {
    const int switches = int(axis) | fitsChildWidth << 1 | fitsChildHeight << 2 | expandsChildWidth << 3 |
                         expandsChildHeight << 4 | countsChildScale << 5;
    return Hasher().Add(spacing).Add(size_t(switches)).Value();
}

float LineLayout::ScaleOf(const RectTransform& child, Axis along) const {
    return countsChildScale ? child.transform().LocalScale()[int(along)] : 1;
}

SizeHint LineLayout::SizeHintInLine(const RectTransform& child, Axis along) const {
    SizeHint hint;
    const bool asks = (Fits(along) || Expands(along)) && Layout::Ask(child, along, hint);
    // Takes the present size of a child that isn't fitted or asks for nothing. Not where spare room is shared out:
    // there the size only comes from the last layout.
    if (!asks && !Expands(along)) hint.minimum = hint.preferred = child.Size()[int(along)];
    if (Expands(along)) hint.flexible = std::max(hint.flexible, 1.0F);
    const float scale = ScaleOf(child, along);
    return {hint.minimum * scale, hint.preferred * scale, hint.flexible};
}

void LineLayout::Measure(Axis along) {
    SizeHint total;
    const std::vector<RectTransform*>& children = Members();
    for (const RectTransform* child : children) {
        const SizeHint hint = SizeHintInLine(*child, along);
        if (along == axis) {
            const float gap = child == children.front() ? 0 : spacing;
            total = {total.minimum + hint.minimum + gap, total.preferred + hint.preferred + gap,
                     total.flexible + hint.flexible};
        } else {
            total = {std::max(total.minimum, hint.minimum), std::max(total.preferred, hint.preferred),
                     std::max(total.flexible, hint.flexible)};
        }
    }
    flexible[int(along)] = total.flexible;
    // A group that shares out spare room doesn't ask its own parent for more.
    if (Expands(along)) total.flexible = 0;
    SetSizeHint(along, {total.minimum + PaddingAlong(along), total.preferred + PaddingAlong(along), total.flexible});
}

void LineLayout::Arrange(Axis along) {
    if (along == axis)
        ArrangeInLine(along);
    else
        ArrangeAcross(along);
}

void LineLayout::ArrangeInLine(Axis along) {
    const SizeHint wanted = SizeHintAlong(along);
    const float size = rect().Size()[int(along)];
    const float spare = std::max(0.0F, size - wanted.preferred);
    const float shareOfSpare = flexible[int(along)] > 0 ? spare / flexible[int(along)] : 0;
    // Without enough room all children shrink towards their minimum together.
    const float squeezable = wanted.preferred - wanted.minimum;
    const float fullness = squeezable > 0 ? Clamp01((size - wanted.minimum) / squeezable) : 1;

    float position = PaddingBefore(along) + (shareOfSpare > 0 ? 0 : spare * AlignmentAlong(along));
    for (RectTransform* child : Members()) {
        const SizeHint hint = SizeHintInLine(*child, along);
        const float length = Lerp(hint.minimum, hint.preferred, fullness) + hint.flexible * shareOfSpare;
        PlaceScaled(*child, along, position, length);
        position += length + spacing;
    }
}

void LineLayout::ArrangeAcross(Axis along) {
    const float inner = rect().Size()[int(along)] - PaddingAlong(along);
    for (RectTransform* child : Members()) {
        const SizeHint hint = SizeHintInLine(*child, along);
        float length = hint.preferred;
        if (hint.flexible > 0)
            length = std::max(inner, hint.minimum);
        else if (Fits(along))
            length = std::clamp(inner, hint.minimum, hint.preferred);
        PlaceScaled(*child, along, PaddingBefore(along) + (inner - length) * AlignmentAlong(along), length);
    }
}

/// `length` is the child's scaled size. A child shrinks towards its pivot, so its unscaled edge lies further out.
void LineLayout::PlaceScaled(RectTransform& child, Axis along, float position, float length) const {
    const float scale = ScaleOf(child, along);
    if (scale == 1) {
        Place(child, along, position, length);
        return;
    }
    const float size = scale > 0 ? length / scale : child.Size()[int(along)];
    const float pivot = along == Axis::Horizontal ? child.Pivot().x : 1 - child.Pivot().y;
    Place(child, along, position - size * pivot * (1 - scale), size);
}

// --- Grids -----------------------------------------------------------------------------------------------------------

HARVALE_DEFINE_COMPONENT(GridLayout, LayoutGroup, cell, spacing, columns)

size_t GridLayout::SettingsHash() const {
    return Hasher().Add(cell).Add(spacing).Add(size_t(columns)).Value();
}

int GridLayout::ColumnCount(int cells) const {
    if (columns > 0) return columns;
    const float inner = rect().Width() - PaddingAlong(Axis::Horizontal);
    const int fitting = int((inner + spacing.x + 0.01F) / std::max(1.0F, cell.x + spacing.x));
    return std::clamp(fitting, 1, std::max(1, cells));
}

void GridLayout::Measure(Axis along) {
    const int cells = int(Members().size());
    const auto lengthOf = [&](int count) {
        const int a = int(along);
        return PaddingAlong(along) + std::max(0.0F, float(count) * (cell[a] + spacing[a]) - spacing[a]);
    };
    if (along == Axis::Horizontal) {
        SetSizeHint(along, {lengthOf(columns > 0 ? columns : 1), lengthOf(columns > 0 ? columns : cells), 0});
    } else {
        const int columnCount = ColumnCount(cells);
        const float height = lengthOf((cells + columnCount - 1) / columnCount);
        SetSizeHint(along, {height, height, 0});
    }
}

void GridLayout::Arrange(Axis along) {
    const int a = int(along);
    const std::vector<RectTransform*>& cells = Members();
    const int columnCount = ColumnCount(int(cells.size()));
    const int lines = along == Axis::Horizontal ? columnCount : (int(cells.size()) + columnCount - 1) / columnCount;
    const float inner = rect().Size()[a] - PaddingAlong(along);
    const float used = float(lines) * (cell[a] + spacing[a]) - spacing[a];
    const float start = PaddingBefore(along) + std::max(0.0F, inner - used) * AlignmentAlong(along);
    for (int i = 0; i < int(cells.size()); ++i) {
        const int line = along == Axis::Horizontal ? i % columnCount : i / columnCount;
        Place(*cells[size_t(i)], along, start + float(line) * (cell[a] + spacing[a]), cell[a]);
    }
}

// --- Fitters ---------------------------------------------------------------------------------------------------------

void SizeFitter::Fit(Axis axis) {
    if (!(axis == Axis::Horizontal ? horizontal : vertical)) return;
    SizeHint hint;
    if (!Layout::Ask(rect(), axis, hint)) return;
    Vec2 size = rect().Size();
    size[int(axis)] = hint.preferred;
    rect().SetSize(size);
}

// --- Passes ----------------------------------------------------------------------------------------------------------

namespace {

const LayoutSource* AsSource(const Component& component) {
    const Role role = component.type().role;
    const bool isOne = role == Role::Graphic || role == Role::LayoutGroup || role == Role::LayoutElement;
    return isOne ? static_cast<const LayoutSource*>(&component) : nullptr;
}

}  // namespace

bool Layout::Ask(const RectTransform& element, Axis axis, SizeHint& hint) {
    Opinion minimum, preferred, flexible;
    bool asks = false;
    for (const Component* component : element.object().components()) {
        const LayoutSource* source = AsSource(*component);
        if (!source || !component->isEnabled()) continue;
        const SizeHint wanted = source->SizeHintAlong(axis);
        const int priority = source->SizeHintPriority();
        minimum.Hear(wanted.minimum, priority);
        preferred.Hear(wanted.preferred, priority);
        flexible.Hear(wanted.flexible, priority);
        asks = asks || wanted.minimum >= 0 || wanted.preferred >= 0 || wanted.flexible >= 0;
    }
    hint = {minimum.value, std::max(minimum.value, preferred.value), flexible.value};
    return asks;
}

Layout::Controller Layout::ControllerOn(GameObject& object) {
    Controller found{&object, nullptr, nullptr};
    for (Component* component : object.components()) {
        const Role role = component->type().role;
        if (role == Role::LayoutGroup && component->isEnabled()) found.group = static_cast<LayoutGroup*>(component);
        if (role == Role::SizeFitter && component->isEnabled()) found.fitter = static_cast<SizeFitter*>(component);
    }
    return found;
}

void Layout::Mark(RectTransform& element) {
    const Controller own = ControllerOn(element.object());
    if (own.fitter) own.fitter->isStale = true;
    if (own.group) own.group->MarkForRebuild();
    GameObject* parent = element.object().parent();
    if (!parent || !parent->rect()) return;
    const Controller above = ControllerOn(*parent);
    if (above.group) above.group->MarkForRebuild();
}

/// Collects the layout groups and size fitters on and below an object, parents first.
void Layout::CollectBelow(GameObject& object, std::vector<Controller>& into) {
    if (!object.rect()) return;
    const Controller own = ControllerOn(object);
    if (own.group || own.fitter) into.push_back(own);
    for (GameObject* child : object.children()) {
        if (child->IsActiveSelf()) CollectBelow(*child, into);
    }
}

void Layout::RebuildFrom(GameObject& object) {
    std::vector<Controller> controllers = std::exchange(collected, {});
    controllers.clear();
    CollectBelow(object, controllers);
    for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        for (size_t i = controllers.size(); i-- > 0;) {
            if (controllers[i].group) controllers[i].group->Measure(axis);
            if (controllers[i].fitter) controllers[i].fitter->Fit(axis);
        }
        for (const Controller& controller : controllers) {
            if (controller.group) controller.group->Arrange(axis);
        }
    }
    for (const Controller& controller : controllers) {
        if (controller.group) controller.group->arrangedHash = controller.group->CurrentHash();
        if (controller.fitter) controller.fitter->isStale = false;
    }
    collected = std::move(controllers);
}

void Layout::Rebuild(RectTransform& element) {
    RebuildFrom(element.object());
}

void Layout::RebuildMarked() {
    Canvas::FitToScreen();
    // Repeats the pass, as laying out one group can change the size of another.
    for (int pass = 0; pass < 3; ++pass) {
        if (!RebuildStale()) return;
    }
}

bool Layout::RebuildStale() {
    // Goes up while parents are groups or fitters, too: their sizes depend on those below.
    const auto rebuildFromTop = [](GameObject* object) {
        for (GameObject* above = object->parent(); above && above->rect(); above = above->parent()) {
            const Controller next = ControllerOn(*above);
            if (!next.group && !next.fitter) break;
            object = above;
        }
        RebuildFrom(*object);
    };
    bool wasAnyStale = false;
    for (const LayoutGroup* group : World::On<LayoutGroup>()) {
        if (group->arrangedHash == group->CurrentHash()) continue;
        rebuildFromTop(&group->object());
        wasAnyStale = true;
    }
    for (const SizeFitter* fitter : World::On<SizeFitter>()) {
        if (!fitter->isStale) continue;
        rebuildFromTop(&fitter->object());
        wasAnyStale = true;
    }
    return wasAnyStale;
}

}  // namespace harvale
