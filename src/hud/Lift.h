#pragma once
/// Lifts an element above the shade of a tutorial, where it can still be tapped, and puts it back.

#include "engine/scene/GameObject.h"

namespace harvale {

void LiftElement(GameObject& element, int order);
/// Nothing when it was not lifted.
void DropElement(GameObject& element);

}  // namespace harvale
