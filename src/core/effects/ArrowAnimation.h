#pragma once
/// What the arrows in scenes know of where they point. They stand still so far.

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
