#pragma once
/// Lifts an element above the shade of a tutorial, where it can still be tapped, and puts it back.

#include "engine/scene/GameObject.h"

namespace harvale {

/// In front of the shade of every tour.
constexpr int LIFTED_ORDER = 203;

void LiftElement(GameObject& element, int order = LIFTED_ORDER);
/// Nothing when it was not lifted.
void DropElement(GameObject& element);

}  // namespace harvale
