#pragma once
/// The farm's camera: a rig that slides over the ground and turns, with the camera on it nearer or further away. Every
/// input only sets a target; the rig eases towards it.

#include "engine/base/Bounds.h"
#include "engine/base/Event.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class CamMovement : public SingletonMono<CamMovement> {
    HARVALE_COMPONENT(CamMovement)
public:
    /// Glides to a place and zooms in to `focusZoom`. A camera that is nearer keeps its distance, unless `forceFocus`
    /// is set. Does nothing while the camera is paused.
    void FocusCameraPos(Vec3 position, bool forceFocus);
    /// Moves the camera one frame's step towards `target`, while an object is dragged near the screen's edge. Does
    /// nothing without `forceMove`.
    void MoveCamTowards(Vec3 target, bool forceMove);
    /// Extends the area in which the camera may move to this building. Until the first call, only `camMovableArea`
    /// limits it.
    void ReachOver(const Bounds& building);
    /// Lets the camera leave the buildings behind, while the player looks for a free place for an object.
    bool isWholeAreaOpen = false;
    void PauseCameraMovement();
    void ResumeCameraMovement() { canCameraMove = true; }
    bool IsPaused() const { return !canCameraMove; }
    void SetToDefaultCamRotation() { newRotation = defaultRot; }
    void ChangeCamZoom(float zoom) { currentZoom = zoom; }
    float GetCamZoom() const { return currentZoom; }
    Vec3 GetCamPos() const { return transform().Position(); }
    /// Vector from the camera's present place to the one where it will come to rest.
    Vec3 WayLeft() const;
    float MinZoom() const { return minZoom; }
    float MaxZoom() const { return maxZoom; }

    /// The point of the ground under a pixel of the window, whatever stands there; zero where no ground is.
    static Vec3 GetScreenToWorldPoint(Vec2 pixels);
    static Vec3 GetScreenToWorldPoint();

    bool IsCameraInMotion() const { return isCameraInMotion; }
    bool IsCameraRotating() const { return isCameraRotating; }

    /// Raised with the new distance when the player zooms by wheel, fingers or keys, not with the slider.
    Event<float> onZoom;

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    void ReadTouches();
    void ReadPointer();
    void ReadKeys();
    void Ease();
    Vec3 InsideFarm(Vec3 place) const;
    void ZoomBy(float change);
    void TurnBy(float degrees);

    // What the scene sets
    Needed<GameObject> cameraTransform;
    float movingSpeed = 0.5F;          ///< units in 1/60 s while an arrow key is held
    float movingTime = 8;              ///< share of the remaining way for each second
    float movingSpeedOnMoveMode = 12;  ///< units a second near the screen's edge
    float rotationAmount = 4;          ///< pixels of a drag for each degree
    float turningSpeed = 90;           ///< degrees a second for Q and E
    float zoomAmount = -2;             ///< change of distance for a notch of the wheel, or 1/60 s of P and O
    float minZoom = 30, maxZoom = 80, focusZoom = 48;
    Rect camMovableArea{-24, -24, 48, 48};  ///< along world x and z

    Bounds builtArea;
    Vec3 newPosition{0};
    Quat newRotation{1, 0, 0, 0}, defaultRot{1, 0, 0, 0};
    float currentZoom = 66;
    Vec3 dragStartPosition{0};
    float lastTurnX = 0;
    bool isCameraMoving = false, canCameraMove = true, isCameraRotating = false, isCameraInMotion = false;
};

}  // namespace harvale
