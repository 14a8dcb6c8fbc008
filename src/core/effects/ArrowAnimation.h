#pragma once
/// Target and speed of an arrow in a scene. Arrows don't move yet.

#include "engine/scene/GameObject.h"

namespace harvale {

class ArrowAnimation : public Component {
    HARVALE_COMPONENT(ArrowAnimation)
public:
    Ref<GameObject> target;
    float speed = 5;
    Vec3 normalizeDirection{0};
};

}  // namespace harvale
