#pragma once
/// Takes the colours out of cards and buttons that are locked.

#include "engine/scene/GameObject.h"

namespace harvale {

struct GrayScale {
    /// All images on the object and below it, except those that are hidden.
    static void SetGrayScale(const GameObject& targetObject, bool isGrayScale);
};

}  // namespace harvale
