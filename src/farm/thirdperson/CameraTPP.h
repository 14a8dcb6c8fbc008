#pragma once
/// Stays behind the farmer and looks where he goes. What would stand between the two it passes on his side.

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
    std::optional<float> WallBehind() const;  ///< how far from him
    Vec3 PlaceBefore(std::optional<float> wall) const;
    void EaseTo(Vec3 place);

    Needed<GameObject> avatarTransform;    ///< the camera looks at his second child
    Vec3 defaultCameraOffSet{0, 10, -10};  // in the farmer's own space
    float cameraOffSetYmin = 2, cameraOffSetYmax = 12;
    float smoothFactor = 0.5F;  // of the way, in 1/60 s
    Vec3 cameraOffSet{0};
    bool isHeldBack = false;  // by a wall, or on the way back from there
};

}  // namespace harvale
