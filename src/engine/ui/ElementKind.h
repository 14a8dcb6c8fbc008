#pragma once
/// What the interface wants to know of a component, found out once for each class: asking the language each time would
/// cost more than drawing does.

#include <cstddef>

#include "engine/scene/Component.h"

namespace harvale {

class Canvas;
class CanvasGroup;
class Clip;
class Graphic;
class LayoutElement;
class LayoutGroup;
class LayoutSource;
class PointerTarget;
class SizeFitter;

struct ElementKind {
    enum Role : uint8_t {
        Other,
        IsGraphic,
        IsCanvas,
        IsCanvasGroup,
        IsClip,
        IsRaycaster,
        IsLayoutGroup,
        IsSizeFitter,
        IsLayoutElement
    };
    Role role = Other;

    static const ElementKind& Of(const Component& component);

    /// The component as one of its side bases; null when it has no such base.
    static PointerTarget* AsPointerTarget(Component& component);
    static const LayoutSource* AsLayoutSource(const Component& component);

private:
    static constexpr std::ptrdiff_t NONE = PTRDIFF_MIN;
    static ElementKind Examine(const Component& component);

    std::ptrdiff_t pointerTarget = NONE, layoutSource = NONE;  // distance from the component to its side base
};

}  // namespace harvale
