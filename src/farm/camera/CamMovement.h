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
    /// Glides to an object. It comes nearer when the view was further away than `focusZoom`, and with `forceFocus`
    /// always goes to that distance. Nothing while the camera is paused.
    void FocusCameraPos(Vec3 position, bool forceFocus);
    /// Moves the rig itself, for the frames in which something is dragged near the screen's edge.
    void MoveCamTowards(Vec3 target, bool forceMove);
    /// Something is built there: the view may go that far. Until the first building all of the land is open.
    void ReachOver(const Bounds& building);
    /// While the player looks for a place for something, he may also look where nothing stands yet.
    bool isWholeAreaOpen = false;
    void PauseCameraMovement();
    void ResumeCameraMovement() { canCameraMove = true; }
    bool IsPaused() const { return !canCameraMove; }
    void SetToDefaultCamRotation() { newRotation = defaultRot; }
    void ChangeCamZoom(float zoom) { currentZoom = zoom; }
    float GetCamZoom() const { return currentZoom; }
    Vec3 GetCamPos() const { return transform().Position(); }
    /// From where the camera is to where it will come to rest.
    Vec3 WayLeft() const;
    float MinZoom() const { return minZoom; }
    float MaxZoom() const { return maxZoom; }

    /// The ground under a point of the window; zero where there is none.
    static Vec3 GetScreenToWorldPoint(Vec2 pixels);
    static Vec3 GetScreenToWorldPoint();

    bool IsCameraInMotion() const { return isCameraInMotion; }
    bool IsCameraRotating() const { return isCameraRotating; }

    /// The player changed the distance.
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
    float movingTime = 8;              ///< share of the way that is covered in a second
    float movingSpeedOnMoveMode = 12;  ///< units a second near the screen's edge
    float rotationAmount = 4;          ///< pixels a degree for hands
    float turningSpeed = 90;           ///< degrees a second for Q and E
    float zoomAmount = -2;             ///< a notch of the wheel, or 1/60 s of P and O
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
