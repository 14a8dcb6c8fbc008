#pragma once
/// Presses on objects of the 3D world: `OnPress`, `OnHold` and `OnRelease` of all components on the object whose
/// collider lies nearest under the pointer.
///
/// That object keeps the press: it gets the later calls wherever the pointer goes, also when its collider is switched
/// off meanwhile. Interface elements do not stand in the way; whoever minds them asks `Pointer::IsOverInterface()`.

#include "engine/scene/GameObject.h"
#include "engine/world/LayerMask.h"

namespace harvale {

class PointerOnColliders {
public:
    /// Reads the input and makes this frame's calls. A system of the world's input moment, after the interface's own.
    static void Update();
    /// The object that a press at this point of the window would go to; none when there is none. With layers: the
    /// nearest on these, whatever stands before it.
    static Ref<GameObject> ObjectAt(Vec2 pixels, LayerMask layers = {});
    /// In an `OnPress`: what lies below on these layers is pressed as well, and keeps the press from now on.
    static void PassOn(LayerMask layers);
    /// The object that keeps the press; none when none does.
    static Ref<GameObject> Pressed() { return pressed; }

private:
    static void Call(void (Component::*call)());
    static inline Ref<GameObject> pressed;
};

}  // namespace harvale
