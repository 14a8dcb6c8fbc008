#include "core/effects/MaskInvert.h"

#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MaskInvert, Image)

void MaskInvert::OnEnable() {
    if (const Ref<Clip> mask = object().GetComponentInParent<Clip>()) mask->isHole = true;
}

}  // namespace harvale
