#include "farm/scenery/HangsOnPart.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HangsOnPart, Component, model, part)

void HangsOnPart::OnCreate() {
    if (const Ref<GameObject> carrier = model->Part(part)) object().SetParent(carrier, false);
}

void HangsOnPart::OnLateFrame() {
    transform().SetRotation(model->transform().Rotation());
}

}  // namespace harvale
