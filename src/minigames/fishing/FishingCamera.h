#pragma once
/// Camera that follows the hook within bounds.

#include "engine/scene/GameObject.h"

namespace harvale {

class FishingCamera : public Component {
    HARVALE_COMPONENT(FishingCamera)
public:
    /// Stops the camera for good after 0.3 s.
    Routine cameraDisabledDelay();

protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    Vec3 DesiredPosition() const;

    Needed<GameObject> target;
    float smoothSpeed = 0.125F;  ///< share of the distance to the hook that the camera moves in a fixed step
    Vec3 offset{0};
    Vec2 ClampX{1000, -1000}, clampY{1000, -1000};  ///< limits of the target's position: x is the upper, y the lower
    bool cameraDisabled = false;
};

}  // namespace harvale
