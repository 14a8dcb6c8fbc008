#pragma once
/// Presses on objects of the 3D world: `OnPress`, `OnHold` and `OnRelease` of all components on the object whose
/// collider lies nearest under the pointer.
///
/// That object keeps the press: it gets the later calls wherever the pointer goes, also when its collider is switched
/// off meanwhile. Interface elements don't stop a press, except the second one of a double tap on them. Code that shall
/// ignore all presses on elements asks `Pointer::IsOverInterface()`.

#include "engine/scene/GameObject.h"
#include "engine/world/LayerMask.h"

namespace harvale {

class PointerOnColliders {
public:
    /// Reads the input and makes this frame's calls. The world calls it at `Moment::Input`, after the interface's own
    /// system.
    static void Update();
    /// The object that a press at this point of the window would go to; none when there is none. Objects on other
    /// layers than `layers` are ignored, also when they stand in front.
    static Ref<GameObject> ObjectAt(Vec2 pixels, LayerMask layers = {});
    /// For `OnPress`: also presses the nearest object on these layers, which gets all later calls of this press.
    static void PassOn(LayerMask layers);
    /// The object that is pressed; none when there is none.
    static Ref<GameObject> Pressed() { return pressed; }

private:
    static void Call(void (Component::*call)());
    static inline Ref<GameObject> pressed;
};

}  // namespace harvale
