#include "minigames/whackamole/InputManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/ui/Pointer.h"
#include "engine/world/CameraView.h"
#include "engine/world/Physics.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(InputManager, Component, start, hammer, hammerHolder, duration, curve, hammerIsUp,
                         hammerDownMaxTime)

namespace {

constexpr Vec3 hammerDownRotation{180, -22, 0}, hammerUpRotation{-90, -22, 0};
constexpr float hammerDegreesPerSecond = 1800;  // a stroke takes a few frames
constexpr float secondsDown = 0.2F;
constexpr float wayBackPerSecond = 10;  // as a share of what is left

}  // namespace

void InputManager::OnStart() {
    stillPosition = transform().Position();
    originalPosition = hammerHolder->transform.Position();
    hammer->transform.SetPosition(originalPosition);
    hammer->transform.SetRotation(EulerRotation(hammerUpRotation));
}

void InputManager::OnFrame() {
    const Input& input = Input::Get();
    // A press that has just hit something counts even over the interface: the hit may have opened the result screen.
    if (input.IsPointerPressed()) isStriking = start || !Pointer::IsOverInterface();
    Shake();
    if (input.IsPointerReleased() && isStriking) Swing();
    TurnHammer();
    const float passed = Clock::Get().FrameSeconds();
    if (hammerIsUp) {
        Transform& place = hammer->transform;
        place.SetPosition(Lerp(place.Position(), originalPosition, passed * wayBackPerSecond));
    } else if ((hammerDownMaxTime -= passed) <= 0) {
        SetHammer(true);
    }
}

// --- The mallet ------------------------------------------------------------------------------------------------------

void InputManager::Swing() {
    MoveOverTarget();
    SetHammer(!hammerIsUp);
}

void InputManager::MoveOverTarget() {
    const auto hit = Physics::Raycast(CameraView::Main()->RayThrough(Input::Get().PointerPosition()));
    if (!hit) return;
    const Vec3 upperHalf(0, hit->collider->Height() / 2, 0);
    hammer->transform.SetPosition(hit->object->transform.Position() + upperHalf);
}

void InputManager::SetHammer(bool isUp) {
    hammerIsUp = isUp;
    if (isUp) hammerDownMaxTime = secondsDown;
}

void InputManager::TurnHammer() {
    const Quat goal = EulerRotation(hammerIsUp ? hammerUpRotation : hammerDownRotation);
    const float step = hammerDegreesPerSecond * Clock::Get().FrameSeconds();
    hammer->transform.SetRotation(RotateTowards(hammer->transform.Rotation(), goal, step));
}

// --- The shake -------------------------------------------------------------------------------------------------------

void InputManager::Shake() {
    if (std::exchange(start, false)) RestartRoutine(shaking, Shaking());
}

Routine InputManager::Shaking() {
    for (float passed = 0; passed < duration; passed += Clock::Get().FrameSeconds()) {
        transform().SetPosition(stillPosition + curve.At(passed / duration) * Random::Shared().PointInSphere());
        co_await NextFrame();
    }
    transform().SetPosition(stillPosition);
}

}  // namespace harvale
