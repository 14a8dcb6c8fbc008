#pragma once
/// Goes along with the hook while it is out, within bounds.

#include "engine/scene/GameObject.h"

namespace harvale {

class FishingCamera : public Component {
    HARVALE_COMPONENT(FishingCamera)
public:
    /// After a moment it stays where it is, for good.
    Routine cameraDisabledDelay();

protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    Vec3 DesiredPosition() const;

    Needed<GameObject> target;
    float smoothSpeed = 0.125F;  ///< share of the way that it goes in a fixed step
    Vec3 offset{0};
    Vec2 ClampX{1000, -1000}, clampY{1000, -1000};  ///< of the target: the upper bound first, then the lower one
    bool cameraDisabled = false;
};

}  // namespace harvale
