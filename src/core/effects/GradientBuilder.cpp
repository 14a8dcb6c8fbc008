#include "core/effects/GradientBuilder.h"

#include "core/effects/GradientCombos.h"
#include "engine/paint/Picture.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(GradientBuilder, Component, (SetAutoColor), bottomColor, topColor,
                                      textureFilterMode, isStaticColor)

namespace {

void Write(uint8_t* pixel, Color color) {
    const float parts[] = {color.r, color.g, color.b, color.a};
    for (int i = 0; i < 4; ++i) pixel[i] = uint8_t(std::lround(Clamp01(parts[i]) * 255));
}

}  // namespace

void GradientBuilder::OnStart() {
    if (isStaticColor)
        SetColor({bottomColor, topColor});
    else
        SetAutoColor();
}

void GradientBuilder::SetColor(const std::vector<Color>& colorCombo) {
    if (colorCombo.size() != 2) return;
    bottomColor = colorCombo[0];
    topColor = colorCombo[1];
    const Ref<Image> image = GetComponent<Image>();
    if (textureFilterMode == TextureFilterMode::Bilinear) return image->SetGradient(topColor, bottomColor);
    Bitmap bitmap(1, 2);
    Write(bitmap.At(0, 0), bottomColor);
    Write(bitmap.At(0, 1), topColor);
    image->SetPicture(Picture::FromBitmap(std::move(bitmap), {.isSmooth = false}));
}

void GradientBuilder::SetAutoColor() {
    SetColor(GradientCombos::instance()->GetRandomColorCombo());
}

}  // namespace harvale
