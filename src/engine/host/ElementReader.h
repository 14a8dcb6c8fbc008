#pragma once
/// What a tester can see of an element: its text, whether it shows, where it is.

#include <optional>

#include "engine/scene/GameObject.h"

namespace harvale {

class Control;

/// Whatever applies of: text, visible, enabled, on, value, fill, children, picture, position, angle, screen.
JsonValue ReadElement(const GameObject& object);

/// Switched on, and neither it nor what it belongs to is locked.
bool IsUsable(const Control& control);

/// Active, with a size, and not faded out. It may lie outside the view of a list.
bool IsVisible(const GameObject& object);

/// The element's place in the window, in pixels; none when it has no place there.
std::optional<Rect> ScreenRectOf(const GameObject& object);

/// What cuts this point of the window off from the element, such as the list that it has been scrolled out of; none
/// when nothing does.
Ref<GameObject> CutOffBy(const GameObject& object, Vec2 pixels);

/// Whether the player sees any of it: it may lie outside the window or have been scrolled out of a list. What is no
/// interface element always counts.
bool IsInView(const GameObject& object);

/// Where a tap on the element or on the 3D object's collider goes, in the same pixels.
std::optional<Vec2> MiddleOnScreen(const GameObject& object);

/// Testers and web pages count from the upper left corner of the window, the game from the lower left one. This turns
/// one into the other.
Vec2 TurnedOver(Vec2 pixels);
Rect TurnedOver(const Rect& pixels);

}  // namespace harvale
