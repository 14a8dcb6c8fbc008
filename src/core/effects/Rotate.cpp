#include "core/effects/Rotate.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/scene/GameObject.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Rotate, Component, (RotateModel, Release), speed, pause)

namespace {

constexpr float dragSpeed = 2.75F;  // as a multiple of `speed`
constexpr float tremble = 0.5F;     // pixels a frame; smaller movements are no drag
constexpr double secondsUntilSpin = 3;

}  // namespace

void Rotate::OnStart() {
    angle = transform().EulerAngles();
}

void Rotate::TurnBy(float degrees) {
    transform().RotateAround(transform().Position(), transform().Forward(), degrees);
}

void Rotate::OnFrame() {
    if (pause) return;
    const float seconds = Clock::Get().SmoothedFrameSeconds();
    if (speed > curSpeed) curSpeed += seconds * speed / 3;
    TurnBy(-seconds * curSpeed);
}

void Rotate::OnPress() {
    CancelCalls();
    pivotPos = Input::Get().PointerPosition();
}

void Rotate::OnHold() {
    const Vec2 curPos = Input::Get().PointerPosition();
    if (glm::distance(curPos, prevPos) > tremble) {
        pause = true;
        RotateModel(curPos.x > pivotPos.x ? -1 : 1);
    } else {
        pivotPos = curPos;
    }
    prevPos = curPos;
}

void Rotate::RotateModel(int dir) {
    TurnBy(Clock::Get().SmoothedFrameSeconds() * speed * dragSpeed * float(dir));
}

void Rotate::OnRelease() {
    invokingRelease = true;
    CallLater(secondsUntilSpin, [this] { Release(); });
}

void Rotate::Release() {
    invokingRelease = pause = false;
    curSpeed = 0;
}

}  // namespace harvale
