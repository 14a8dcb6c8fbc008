#pragma once
/// A seed on its way down. In an empty hole it is planted; wherever else it lands it fades away and counts nothing.

#include "engine/world/Collider.h"
#include "engine/world/ModelView.h"

namespace harvale {

class SG_Seed : public Component {
    HARVALE_COMPONENT(SG_Seed)
protected:
    void OnTriggerEnter(Component& other) override;
    void OnCollisionEnter(Component& other) override;

private:
    Routine FadeOut();

    float destroyDuration = 2;  // seconds
    Needed<Collider> ownCollider;
    Needed<ModelView> looks;

    bool isSeeded = false;
    bool isTouchedDown = false;
};

}  // namespace harvale
