#include "economy/PictureFact.h"

#include "core/ImageLoadHelper.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PictureFact, Component, factImg, label, value)

void PictureFact::Show(const Fact& fact) {
    ImageLoadHelper::LoadImage(fact.picture, factImg, 0, true);
    label->SetText(fact.label);
    value->SetText(fact.value);
}

}  // namespace harvale
