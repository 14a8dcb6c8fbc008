#pragma once
/// The light of a sunny morning: one sun, a sky that is cool above and warm below, and haze that far things fade into.

#include "engine/draw/Palette.h"

namespace harvale {

struct WorldLight {
    Vec3 toSun = glm::normalize(Vec3(0.46F, 0.75F, 0.48F));  ///< direction to the sun, of length 1
    Vec3 sunColor{0.56F, 0.48F, 0.34F};
    Vec3 lowColor{0.66F, 0.61F, 0.54F};   ///< light of the sky on faces that look down
    Vec3 highColor{0.62F, 0.66F, 0.73F};  ///< light of the sky on faces that look up
    float footLight = 0.82F;              ///< walls get darker towards the ground, below `footHeight`
    float footHeight = 0.7F;
    Color haze = Palette::Get("haze");
    float hazeStart = 80, hazeEnd = 190;  ///< distances from the camera
    float shadowReach = 48;  ///< how far shadows reach from the middle of what casts them; larger is coarser
    bool operator==(const WorldLight&) const = default;
};

/// The background, from the upper to the lower edge of the picture.
struct Sky {
    Color top = Palette::Get("skyTop"), middle = Palette::Get("skyMiddle"), low = Palette::Get("skyLow");
};

}  // namespace harvale
