#pragma once
/// Lifts an element above the shade of a tutorial, where it is seen but not touched: a tap meets the tutorial's own
/// screen. One that the player may use there gets a `Raycaster`, too.

#include "engine/scene/GameObject.h"

namespace harvale {

/// In front of the shade of every tour.
constexpr int liftedOrder = 203;

void LiftElement(GameObject& element, int order = liftedOrder);
/// Puts it back. Nothing when it was not lifted.
void DropElement(GameObject& element);

}  // namespace harvale
