#include "farm/older/CameraController.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/ScopedFlag.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "farm/camera/CamMovement.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CameraController, Component, pivot, refObj, mainCam, terrain, offsetClampRange_X,
                         offsetClampRange_Y, panSpeed, rotSpeed, zoomSpeed, zoomOutMin, zoomOutMax, clampAngle_Top,
                         clampAngle_Bottom, currentZoomLevel)

namespace {

constexpr int noHand = -1, mouse = -2;

/// Converts the share of a way for 1/60 s into the share for this frame.
float ShareOfFrame(float share) {
    return 1 - std::pow(1 - share, Clock::Get().FrameSeconds() * 60);
}

bool MayTurn(Vec2 hand) {
    return hand.x >= float(Screen::Size().x) / 2 && !Pointer::FrontElementAt(hand);
}

}  // namespace

void CameraController::OnStart() {
    refObj->transform.SetPosition(pivot->transform.Position());
    ChangeClampingAngle(clampAngle_Top, clampAngle_Bottom, mainCam->transform().Forward());
}

void CameraController::OnFrame() {
    if (!CamMovement::instance()->IsPaused()) {
        const Vec3 heading = glm::cross(mainCam->transform().Right(), Vec3(0, 1, 0));
        refObj->transform.SetForward(heading);
        if (horizonView) {
            if (!slerpingInProgress) Orbit();
        } else if (canMove) {
            Pan();
            ReadZoom();
        }
    }
    lastPointer = Input::Get().PointerPosition();
    Follow();
}

// --- Round the pivot -------------------------------------------------------------------------------------------------

void CameraController::Orbit() {
    const Input& input = Input::Get();
    const Touch pointer{.id = mouse,
                        .phase = input.IsPointerHeld() ? Touch::Phase::Moved : Touch::Phase::Ended,
                        .position = input.PointerPosition(),
                        .movement = input.PointerPosition() - lastPointer};
    const std::vector<Touch>& touches = input.Touches();
    for (const Touch& hand : touches.empty() ? std::span(&pointer, 1) : std::span(touches)) Turn(hand);
}

void CameraController::Turn(const Touch& hand) {
    const bool isLifted = hand.phase == Touch::Phase::Ended || hand.phase == Touch::Phase::Cancelled;
    if (turningHand == noHand && !isLifted && MayTurn(hand.position)) turningHand = hand.id;
    if (hand.id != turningHand) return;
    mainCam->transform().RotateAround(pivot->transform.Position(), {0, 1, 0}, hand.movement.x * rotSpeed);
    if (isLifted) turningHand = noHand;
}

// --- Over the ground -------------------------------------------------------------------------------------------------

void CameraController::Pan() {
    const Input& input = Input::Get();
    if (input.IsPointerPressed()) isMoving = !Pointer::IsOverInterface();
    if (!input.IsPointerHeld() || input.Touches().size() > 1) isMoving = false;
    const Vec2 way = lastPointer - input.PointerPosition();
    if (!isMoving || input.IsPointerPressed() || way == Vec2(0)) return;
    const float pace = std::min(panSpeed, glm::dot(way, way)) * Clock::Get().FrameSeconds();
    const Vec2 direction = glm::normalize(way) * pace;
    refObj->transform.Translate(refObj->transform.Rotation() * Vec3(direction.x, 0, direction.y));
}

void CameraController::ReadZoom() {
    constexpr float stepsOfPixel = 0.01F;
    const Input& input = Input::Get();
    const std::vector<Touch>& fingers = input.Touches();
    const float distance = fingers.size() > 1 ? glm::distance(fingers[0].position, fingers[1].position) : 0;
    const float before = std::exchange(lastFingerDistance, distance);
    if (distance > 0 && before > 0)
        Zoom((distance - before) * stepsOfPixel);
    else if (input.Wheel() != 0 && !Pointer::IsOverInterface())
        Zoom(input.Wheel());
}

/// Zooming in also moves the view towards the pointer.
void CameraController::Zoom(float step) {
    constexpr float shareTowardsPointer = 0.4F;
    const Vec3 ground = CamMovement::GetScreenToWorldPoint();
    if (step > 0 && currentZoomLevel > zoomOutMax && !SamePlace(ground, Vec3(0))) {
        const Vec3 place = refObj->transform.Position();
        refObj->transform.SetPosition(Lerp(place, {ground.x, place.y, ground.z}, shareTowardsPointer));
    }
    currentZoomLevel = std::clamp(currentZoomLevel - zoomSpeed * step, zoomOutMax, zoomOutMin);
}

/// Keeps a place inside the terrain. The nearer the camera, the closer it may go to the border.
Vec3 CameraController::InsideBorder(Vec3 place) const {
    const float nearness = (zoomOutMin - currentZoomLevel) / (zoomOutMin - zoomOutMax);
    const float open = Lerp(offsetClampRange_X, offsetClampRange_Y, nearness) / 100;
    const Vec2 middle = terrain.Center(), reach = Vec2(terrain.width, terrain.height) / 2.0F * open;
    return {std::clamp(place.x, middle.x - reach.x, middle.x + reach.x), place.y,
            std::clamp(place.z, middle.y - reach.y, middle.y + reach.y)};
}

void CameraController::Follow() {
    Transform& target = refObj->transform;
    target.SetPosition(InsideBorder(target.Position()));
    pivot->transform.SetPosition(Lerp(pivot->transform.Position(), target.Position(), ShareOfFrame(0.1F)));
    mainCam->fieldOfView = Lerp(mainCam->fieldOfView, currentZoomLevel, ShareOfFrame(0.2F));
}

// --- Tilt ------------------------------------------------------------------------------------------------------------

void CameraController::EnableHorizonView(bool swapView) {
    if (swapView) ToggleFPSMode(!fpsView);
    horizonView = true;
}

void CameraController::ToggleFPSMode(bool hasSwap) {
    if (slerpingInProgress) return Log::Plain("Please wait untill the swaping completes!");
    if (hasSwap == fpsView) return;
    fpsView = hasSwap;
    StartRoutine(Tilt(hasSwap ? -1.0F : 1.0F));
}

Routine CameraController::Tilt(float direction) {
    constexpr float wholeWay = 36, degreesASecond = 240;
    const ScopedFlag tilting(slerpingInProgress);
    for (float left = wholeWay; left > 0;) {
        const float step = std::min(left, Clock::Get().FrameSeconds() * degreesASecond);
        TiltBy(direction * step);
        ClampCameraRot(direction * step);
        left -= step;
        co_await NextFrame();
    }
}

void CameraController::TiltBy(float degrees) {
    Transform& camera = mainCam->transform();
    camera.RotateAround(pivot->transform.Position(), camera.Right(), degrees);
}

/// Undoes a tilt by `delta` that went beyond the allowed angles.
void CameraController::ClampCameraRot(float delta) {
    const float angle = VerticalAngle();
    if (angle > clampAngle_Top || angle < clampAngle_Bottom) TiltBy(-delta);
}

float CameraController::VerticalAngle() const {
    return glm::degrees(std::asin(-mainCam->transform().Forward().y));
}

void CameraController::ChangeClampingAngle(float top, float bottom, Vec3 faceDir) {
    clampAngle_Top = top;
    clampAngle_Bottom = bottom;
    Transform& camera = mainCam->transform();
    const Vec3 middle = pivot->transform.Position();
    const float distance = glm::distance(camera.Position(), middle);
    const float angle = std::clamp(VerticalAngle(), bottom, top);
    const Vec3 direction = LookRotation({faceDir.x, 0, faceDir.z}) * EulerRotation({angle, 0, 0}) * Vec3(0, 0, 1);
    camera.SetPosition(middle - direction * distance);
    camera.SetForward(direction);
}

}  // namespace harvale
