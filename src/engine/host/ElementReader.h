#pragma once
/// What a tester can see of an element: its text, whether it shows, where it is.

#include <optional>

#include "engine/scene/GameObject.h"

namespace harvale {

/// Whatever applies of: text, visible, enabled, on, value, fill, children, picture, position, angle, screen.
JsonValue ReadElement(const GameObject& object);

/// Active, with a size, not faded out, and not clipped away.
bool IsVisible(const GameObject& object);

/// The element's place in the window, in pixels from the upper left corner as testers count; none when it has no place
/// there.
std::optional<Rect> ScreenRectOf(const GameObject& object);

}  // namespace harvale
