#pragma once
/// How the surface of a mesh looks. Objects that share a material change together; copy it for one that changes alone.

#include <memory>

#include "engine/draw/Texture.h"

namespace harvale {

struct Material {
    Color color;  ///< multiplies the colours of the mesh and its texture; alpha counts if `isTransparent`
    std::shared_ptr<const Texture> texture;  ///< needs a mesh with texture coordinates
    Vec2 textureOffset{0};                   ///< in widths and heights of the texture; moving it lets water flow
    Vec2 textureScale{1};                    ///< above 1 the texture repeats, if it was made to
    Color glow{0, 0, 0, 0};                  ///< light of its own, added to what the sun gives
    float grey = 0;                          ///< 1 takes all colour away
    bool isTransparent = false;
    bool isLit = true;      ///< otherwise neither sun nor shadow changes the colours
    float swayDegrees = 0;  ///< how far crops lean over in the wind, more and more from y = 0 of their mesh upwards

    bool operator==(const Material&) const = default;
};

}  // namespace harvale
