#pragma once

namespace harvale {

class GameObject;

/// Closes the barn and goes to an object on the farm: moves the camera to crops, and opens others as if they were
/// tapped.
void LeaveBarnFor(GameObject& object);

}  // namespace harvale
