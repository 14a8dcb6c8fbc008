#include "hud/Lift.h"

#include "engine/ui/Canvas.h"

namespace harvale {

void LiftElement(GameObject& element, int order) {
    const Ref<Canvas> canvas = element.GetOrAddComponent<Canvas>();
    canvas->overridesOrder = true;
    canvas->order = order;
    canvas->extraChannels |= 1 | 2 | 4;
}

void DropElement(GameObject& element) {
    GameObject::Destroy(Ref<Component>(element.GetComponent<Canvas>()));
    GameObject::Destroy(Ref<Component>(element.GetComponent<Raycaster>()));
}

}  // namespace harvale
