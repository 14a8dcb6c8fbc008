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

    /// Takes two colours, bottom and top. Does nothing for any other number of colours.
    void SetColor(const std::vector<Color>& colorCombo);
    /// Takes a random pair from the scene's `GradientCombos`. Does nothing if that lists none.
    void SetAutoColor();
    Color GetTopColor() const { return topColor; }
    Color GetBottomColor() const { return bottomColor; }

protected:
    void OnStart() override;

private:
    Color bottomColor, topColor;
    TextureFilterMode textureFilterMode = TextureFilterMode::Point;  ///< two flat halves, or a smooth gradient
    bool isStaticColor = false;                                      ///< uses the two colours above, not a random pair
};
HARVALE_ENUM(GradientBuilder::TextureFilterMode, Point, Bilinear)

}  // namespace harvale
