#include "minigames/spinwheel/SpinWheel.h"

#include <cmath>

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SpinWheel, Component, wheel, pictures, pointer, easing, angle, multiplyerNumb, started)

namespace {

constexpr float anglePerItem = 45;
constexpr float highestSpeed = 5, speedUpPerSecond = 1.5F;
constexpr float wheelDegreesPerSecond = 60;        // at speed 1
constexpr float secondsToStop = 5;                 // from speed 1
constexpr float fullTurns = 5 * 360;               // degrees added to the way to the prize
constexpr float flickedFor = 10, flickedBy = -28;  // degrees that the wheel and the pointer turn when a peg passes

}  // namespace

void SpinWheel::OnSpinClick() {
    StopRoutine(stopping);
    multiplyerNumb = 0;
    started = true;
}

void SpinWheel::Halt() {
    StopRoutine(stopping);
    started = false;
}

void SpinWheel::OnFrame() {
    if (!started) return;
    const float passed = Clock::Get().FrameSeconds();
    multiplyerNumb = std::min(multiplyerNumb + speedUpPerSecond * passed, highestSpeed);
    TurnTo(angle + multiplyerNumb * wheelDegreesPerSecond * passed);
}

void SpinWheel::SetAPIPrizeValue(int prize, std::function<void()> atRest) {
    started = false;
    RestartRoutine(stopping, SlowDown(anglePerItem * float(prize) + fullTurns, std::move(atRest)));
}

Routine SpinWheel::SlowDown(float target, std::function<void()> atRest) {
    const float from = angle;
    const float duration = multiplyerNumb * secondsToStop;
    for (float passed = 0; passed < duration; passed += Clock::Get().FrameSeconds()) {
        TurnTo(Lerp(from, target, easing.At(passed / duration)));
        co_await NextFrame();
    }
    TurnTo(target);
    atRest();
}

void SpinWheel::TurnTo(float degrees) {
    angle = std::fmod(degrees, 360.0F);
    wheel->transform.SetLocalEulerAngles({0, 0, angle});
    for (GameObject* picture : pictures->children()) picture->transform.SetLocalEulerAngles({0, 0, -angle});
    // A peg stands on each border between two slots. It takes the pointer along for a moment.
    const float sincePeg = std::fmod(angle + anglePerItem / 2, anglePerItem);
    pointer->transform.SetLocalEulerAngles({0, 0, flickedBy * std::max(0.0F, 1 - sincePeg / flickedFor)});
}

}  // namespace harvale
