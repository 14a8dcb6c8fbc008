#pragma once
/// Draws an element in front of a tutorial's dark shade. Taps on it still go to the tutorial's own screen, unless the
/// element gets a `Raycaster`, too.

#include "engine/scene/GameObject.h"

namespace harvale {

/// Canvas order in front of every tour's shade.
constexpr int liftedOrder = 203;

void LiftElement(GameObject& element, int order = liftedOrder);
/// Puts the element back behind the shade. Does nothing if it wasn't in front.
void DropElement(GameObject& element);

}  // namespace harvale
