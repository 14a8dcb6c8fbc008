#pragma once
/// Elements that arrange their children, and children that say how much room they want.
///
/// Groups notice by themselves when a child comes, goes, hides or changes its size, when their own size changes, and
/// when a text below them needs other room. `Layout::Rebuild` is for code that needs the new sizes at once.

#include <vector>

#include "engine/scene/RectTransform.h"

namespace harvale {

enum class Axis { Horizontal = 0, Vertical = 1 };

/// How much room something wants along one axis.
struct SizeHint {
    float minimum = 0, preferred = 0, flexible = 0;
};

/// Component that asks for room, such as a label or a layout group. Of several on one object, the one with the highest
/// priority wins. Values below 0 ask for nothing.
class LayoutSource : public Component {
public:
    virtual SizeHint SizeHintAlong(Axis axis) const { return {-1, -1, -1}; }
    virtual int SizeHintPriority() const { return 0; }
};

/// Overrides how much room an element asks for. Values below 0 override nothing.
class LayoutElement : public LayoutSource {
    HARVALE_COMPONENT(LayoutElement)
public:
    static constexpr Role role = Role::LayoutElement;
    Vec2 minimum{-1}, preferred{-1}, flexible{-1};
    bool isIgnored = false;  ///< its parent's group leaves it where it is
    SizeHint SizeHintAlong(Axis axis) const override;
    int SizeHintPriority() const override { return 1; }
};

/// Base of everything that places its children. Width passes run before height passes, so a height may depend on the
/// width.
class LayoutGroup : public LayoutSource {
    HARVALE_COMPONENT(LayoutGroup)
public:
    static constexpr Role role = Role::LayoutGroup;
    using ListedAs = LayoutGroup;

    Vec4 padding{0};  ///< left, bottom, right, top
    /// As in `TextAlign`: 0 upper left to 8 lower right.
    int alignment = 0;

    SizeHint SizeHintAlong(Axis axis) const override { return hint[int(axis)]; }

    /// Finds out how much room the children want. For the height the width is already set.
    virtual void Measure(Axis axis) = 0;
    /// Places the children along the axis inside the own rectangle.
    virtual void Arrange(Axis axis) = 0;

    void MarkForRebuild();

protected:
    /// Active children that the group places: all but ignored ones.
    const std::vector<RectTransform*>& Members() const;
    /// How much room the child asks for; its present size when it asks for none.
    static SizeHint SizeHintOf(const RectTransform& child, Axis axis);
    /// `position` counts from the left or top edge.
    void Place(RectTransform& child, Axis axis, float position, float size) const;
    /// Places the child with the size that it has.
    void Place(RectTransform& child, Axis axis, float position) const;
    void SetSizeHint(Axis axis, SizeHint wanted) { hint[int(axis)] = wanted; }
    float PaddingBefore(Axis axis) const { return axis == Axis::Horizontal ? padding.x : padding.w; }
    float PaddingAlong(Axis axis) const {
        return axis == Axis::Horizontal ? padding.x + padding.z : padding.y + padding.w;
    }
    /// 0 at the left or top, 0.5 in the middle, 1 at the right or bottom.
    float AlignmentAlong(Axis axis) const;
    /// Settings that the arrangement depends on, as a hash: when it changes, the group is laid out again.
    virtual size_t SettingsHash() const { return 0; }

private:
    friend class Layout;
    size_t CurrentHash() const;

    mutable std::vector<RectTransform*> members;
    SizeHint hint[2];
    size_t arrangedHash = 0;  // what `CurrentHash` was when the children were placed; 0 asks for a rebuild
};

/// Children in a row or column.
class LineLayout : public LayoutGroup {
    HARVALE_COMPONENT(LineLayout)
public:
    Axis axis = Axis::Vertical;
    float spacing = 0;
    bool fitsChildWidth = false, fitsChildHeight = false;        ///< gives children the size they prefer
    bool expandsChildWidth = false, expandsChildHeight = false;  ///< also gives children the spare room
    bool countsChildScale = false;  ///< a child that is scaled to half its height takes half the room

    void Measure(Axis axis) override;
    void Arrange(Axis axis) override;

protected:
    size_t SettingsHash() const override;

private:
    bool Fits(Axis along) const { return along == Axis::Horizontal ? fitsChildWidth : fitsChildHeight; }
    bool Expands(Axis along) const { return along == Axis::Horizontal ? expandsChildWidth : expandsChildHeight; }
    SizeHint SizeHintInLine(const RectTransform& child, Axis along) const;
    float ScaleOf(const RectTransform& child, Axis along) const;
    void PlaceScaled(RectTransform& child, Axis along, float position, float length) const;
    void ArrangeInLine(Axis along);
    void ArrangeAcross(Axis along);

    Vec2 flexible{0};  // flexible room that all children together ask for
};

/// Children in cells of one size, row by row; as many columns as fit, or a fixed number.
class GridLayout : public LayoutGroup {
    HARVALE_COMPONENT(GridLayout)
public:
    Vec2 cell{100}, spacing{0};
    int columns = 0;

    void Measure(Axis axis) override;
    void Arrange(Axis axis) override;

protected:
    size_t SettingsHash() const override;

private:
    int ColumnCount(int cells) const;
};

/// Gives its own rectangle the size that its content wants.
class SizeFitter : public Component {
    HARVALE_COMPONENT(SizeFitter)
public:
    static constexpr Role role = Role::SizeFitter;
    using ListedAs = SizeFitter;
    bool horizontal = false, vertical = true;

protected:
    void OnEnable() override { isStale = true; }

private:
    friend class Layout;
    void Fit(Axis axis);
    bool isStale = true;
};

class Layout {
public:
    /// Lays out at once, this element and all below it.
    static void Rebuild(RectTransform& element);
    /// Lays out all groups and size fitters that have changed. Runs as a system in `Moment::Layout`.
    static void RebuildMarked();
    /// Has the layout around an element updated. Call it when the element needs more or less room; it is cheap without
    /// group or fitter.
    static void Mark(RectTransform& element);

    /// Sets `hint` to what an element asks for; the source with the highest priority wins. False when it asks for
    /// nothing.
    static bool Ask(const RectTransform& element, Axis axis, SizeHint& hint);

private:
    friend class LayoutGroup;
    friend class SizeFitter;
    /// An object with its layout group, size fitter or both.
    struct Controller {
        GameObject* object;
        LayoutGroup* group;
        SizeFitter* fitter;
    };
    static Controller ControllerOn(GameObject& object);
    static void CollectBelow(GameObject& object, std::vector<Controller>& into);
    static void RebuildFrom(GameObject& object);
    static bool RebuildStale();

    static inline std::vector<Controller> collected;  // reused by every rebuild
};

HARVALE_ENUM(Axis, Horizontal, Vertical)

}  // namespace harvale
