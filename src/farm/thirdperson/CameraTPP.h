#pragma once
/// Stays behind the farmer and looks at him. Moves closer when a wall would hide him.

#include "engine/world/CameraView.h"

namespace harvale {

class CameraTPP : public Component {
    HARVALE_COMPONENT(CameraTPP)
protected:
    void OnEnable() override;
    void OnLateFrame() override;

private:
    void Follow();
    Vec3 Behind() const;
    Vec3 Chest() const { return avatarTransform->transform.Position() + Vec3(0, 1, 0); }
    std::optional<float> WallBehind() const;  ///< distance from the farmer; none without a wall
    Vec3 PlaceBefore(std::optional<float> wall) const;
    void EaseTo(Vec3 place);

    Needed<GameObject> avatarTransform;    ///< the camera looks at his second child
    Vec3 defaultCameraOffSet{0, 10, -10};  // in the farmer's own space
    float cameraOffSetYmin = 2, cameraOffSetYmax = 12;
    float smoothFactor = 0.5F;  // share of the way in 1/60 s
    Vec3 cameraOffSet{0};
    bool isHeldBack = false;  // a wall keeps the camera closer, or it is on its way back
};

}  // namespace harvale
