#pragma once
/// What a tester can see of an element: its text, whether it shows, where it is.

#include <optional>

#include "engine/scene/GameObject.h"

namespace harvale {

/// Whatever applies of: text, visible, enabled, on, value, fill, children, picture, position, angle, screen.
JsonValue ReadElement(const GameObject& object);

/// Active, with a size, and not faded out. It may lie outside the view of a list.
bool IsVisible(const GameObject& object);

/// The element's place in the window, in pixels from the upper left corner as testers count; none when it has no place
/// there.
std::optional<Rect> ScreenRectOf(const GameObject& object);

/// Where a tap on the element or on the 3D object's collider goes, in the same pixels.
std::optional<Vec2> MiddleOnScreen(const GameObject& object);

}  // namespace harvale
