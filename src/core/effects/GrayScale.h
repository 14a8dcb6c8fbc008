#pragma once
/// Shows cards in grey, such as those of superheroes that the player doesn't have.

#include "engine/scene/GameObject.h"

namespace harvale {

struct GrayScale {
    /// Changes all images on the object and below it, except hidden ones.
    static void SetGrayScale(const GameObject& targetObject, bool isGrayScale);
};

}  // namespace harvale
