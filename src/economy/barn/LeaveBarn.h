#pragma once

namespace harvale {

class GameObject;

/// Closes the barn and goes to an object of the farm. What is not a crop opens there, as if it was tapped.
void LeaveBarnFor(GameObject& object);

}  // namespace harvale
