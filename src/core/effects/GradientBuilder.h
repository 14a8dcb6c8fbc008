#pragma once
/// Gives the image on its object a background of two colours, one above the other.

#include <memory>

#include "engine/scene/Component.h"

namespace harvale {

class Picture;

class GradientBuilder : public Component {
    HARVALE_COMPONENT(GradientBuilder)
public:
    enum class TextureFilterMode { Point, Bilinear };

    /// Bottom and top. Other numbers of colours change nothing.
    void SetColor(const std::vector<Color>& colorCombo);
    /// A pair of the scene's `GradientCombos`; without one nothing changes.
    void SetAutoColor();
    Color GetTopColor() const { return topColor; }
    Color GetBottomColor() const { return bottomColor; }

protected:
    void OnStart() override;

private:
    Color bottomColor, topColor;
    TextureFilterMode textureFilterMode = TextureFilterMode::Point;  ///< two flat halves, or blended
    bool isStaticColor = false;                                      ///< the two colours above, not a random pair
};
HARVALE_ENUM(GradientBuilder::TextureFilterMode, Point, Bilinear)

}  // namespace harvale
