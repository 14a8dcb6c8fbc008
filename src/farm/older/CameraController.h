#pragma once
/// An older camera for the farm. A drag moves a point on the ground, and the pivot eases after it; zooming changes the
/// angle of view. While the camera's pad is held (horizon view), drags on the right half of the screen turn the camera
/// round the pivot instead.
///
/// The camera must be a child of the pivot. It ignores drags and zooming while a farm object is dragged.

#include "engine/input/Input.h"
#include "engine/scene/Singletons.h"
#include "engine/world/CameraView.h"

namespace harvale {

class CameraController : public SingletonMono<CameraController> {
    HARVALE_COMPONENT(CameraController)
public:
    bool canMove = true;
    bool horizonView = false;
    bool fpsView = false;  ///< lowered, looks towards the horizon

    void EnableHorizonView(bool swapView);
    void DisableHorizonView() { horizonView = false; }
    /// Lowers the camera until it looks towards the horizon, or raises it again. Does nothing while it still moves.
    void ToggleFPSMode(bool hasSwap);
    /// Turns the camera to `faceDir`, and from now on limits its tilt to these degrees below the horizon.
    void ChangeClampingAngle(float top, float bottom, Vec3 faceDir);

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void Orbit();
    void Turn(const Touch& hand);
    void Pan();
    void ReadZoom();
    void Zoom(float step);
    void Follow();
    Routine Tilt(float direction);
    void TiltBy(float degrees);
    void ClampCameraRot(float delta);
    float VerticalAngle() const;
    Vec3 InsideBorder(Vec3 place) const;

    Needed<GameObject> pivot, refObj;
    Needed<CameraView> mainCam;
    Rect terrain{-24, -24, 48, 48};                          ///< along world x and z
    float offsetClampRange_X = 50, offsetClampRange_Y = 90;  ///< open percent of `terrain`, from afar and from nearby
    float panSpeed = 40;                                     ///< units a second
    float rotSpeed = 0.25F;                                  ///< degrees a pixel
    float zoomSpeed = 2;                                     ///< degrees of view for each notch of the wheel
    float zoomOutMin = 26, zoomOutMax = 10;                  ///< the widest and the narrowest view
    float clampAngle_Top = 60, clampAngle_Bottom = 8;

    float currentZoomLevel = 22;
    Vec2 lastPointer{0};
    float lastFingerDistance = 0;  // 0 without two fingers
    bool isMoving = false;         // a drag that began on the farm
    int turningHand = -1;          // finger that turns the camera; -1 for none
    bool slerpingInProgress = false;
};

}  // namespace harvale
