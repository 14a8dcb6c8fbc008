#pragma once
/// What a tester can see of an element: its text, whether it shows, where it is.

#include <optional>

#include "engine/scene/GameObject.h"

namespace harvale {

class Control;

/// Reads the element's values, as far as it has them: text, visible, enabled, on, value, fill, children, picture,
/// position, angle, screen.
JsonValue ReadElement(const GameObject& object);

/// True when neither the control nor a group above it is disabled, and its panel isn't closing.
bool IsUsable(const Control& control);

/// True when the object is active, has a size and isn't faded out, even if it lies outside the view of a list.
bool IsVisible(const GameObject& object);

/// The element's place in the window, in pixels. None without a canvas; for 3D objects, none without a collider or
/// behind the camera.
std::optional<Rect> ScreenRectOf(const GameObject& object);

/// The object above the element whose `Clip` hides the element at this point, such as the list that it was scrolled out
/// of; none when no clip does.
Ref<GameObject> CutOffBy(const GameObject& object, Vec2 pixels);

/// False when all of the element lies outside the window or the lists around it. Always true for 3D objects.
bool IsInView(const GameObject& object);

/// The middle of the element, or of the 3D object's collider, in pixels of the window: where a tap on it goes.
std::optional<Vec2> MiddleOnScreen(const GameObject& object);

/// Converts between pixels from the upper left corner of the window, as testers and web pages count them, and from the
/// lower left one, as the game does.
Vec2 TurnedOver(Vec2 pixels);
Rect TurnedOver(const Rect& pixels);

}  // namespace harvale
