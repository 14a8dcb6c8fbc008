#include "core/effects/GrayScale.h"

#include "engine/ui/Graphic.h"

namespace harvale {

void GrayScale::SetGrayScale(const GameObject& targetObject, bool isGrayScale) {
    for (const Ref<Image>& image : targetObject.GetComponentsInChildren<Image>()) image->SetGrey(isGrayScale);
}

}  // namespace harvale
