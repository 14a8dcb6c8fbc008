#include "engine/world/PointerOnColliders.h"

#include "engine/input/Input.h"
#include "engine/scene/CallAllOn.h"
#include "engine/ui/Pointer.h"
#include "engine/world/CameraView.h"
#include "engine/world/Physics.h"

namespace harvale {

Ref<GameObject> PointerOnColliders::ObjectAt(Vec2 pixels, LayerMask layers) {
    const Ref<CameraView> camera = CameraView::Main();
    if (!camera) return {};
    const std::optional<RayHit> hit = Physics::Raycast(camera->RayThrough(pixels), {.layers = layers});
    if (!hit) return {};
    return hit->collider->pressedObject ? hit->collider->pressedObject : hit->object;
}

void PointerOnColliders::Update() {
    const Input& input = Input::Get();
    if (input.IsPointerPressed()) {
        Call(&Component::OnRelease);  // a long frame may have swallowed the end of the last press
        pressed = Pointer::IsMeantForElement() ? nullptr : ObjectAt(input.PointerPosition());
        Call(&Component::OnPress);
    } else if (input.IsPointerHeld()) {
        Call(&Component::OnHold);
    }
    if (input.IsPointerReleased() || !input.IsPointerHeld()) {
        Call(&Component::OnRelease);
        pressed = nullptr;
    }
}

void PointerOnColliders::PassOn(LayerMask layers) {
    pressed = ObjectAt(Input::Get().PointerPosition(), layers);
    Call(&Component::OnPress);
}

void PointerOnColliders::Call(void (Component::*call)()) {
    CallAllOn(pressed, [call](Component& component) {
        if (component.IsObjectActive()) (component.*call)();
    });
}

}  // namespace harvale
