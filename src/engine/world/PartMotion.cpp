#include "engine/world/PartMotion.h"

#include <numbers>

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SpinPart, Component, part, turn)
HARVALE_DEFINE_COMPONENT(SlidePart, Component, part, way, seconds)
HARVALE_DEFINE_COMPONENT(SwingPart, Component, part, turn, move, seconds)

namespace {

Ref<GameObject> FindPart(GameObject& object, const std::string& part) {
    return part.empty() ? Ref<GameObject>(object) : object.FindDescendant(part);
}

}  // namespace

void SpinPart::OnStart() {
    moved = FindPart(object(), part);
}

void SpinPart::OnFrame() {
    if (moved) moved->transform.Rotate(turn * Clock::Get().FrameSeconds());
}

void SlidePart::OnStart() {
    moved = FindPart(object(), part);
    if (moved) restPosition = moved->transform.LocalPosition();
}

void SlidePart::OnFrame() {
    if (!moved) return;
    progress = std::fmod(progress + Clock::Get().FrameSeconds() / seconds, 1.0F);
    moved->transform.SetLocalPosition(restPosition + way * progress);
}

void SwingPart::OnStart() {
    moved = FindPart(object(), part);
    if (!moved) return;
    restTurn = moved->transform.LocalEulerAngles();
    restPosition = moved->transform.LocalPosition();
}

void SwingPart::OnFrame() {
    if (!moved) return;
    const double turns = std::fmod(Clock::Get().GameSeconds() / seconds, 1.0);
    const float side = float(std::sin(turns * 2 * std::numbers::pi));
    if (turn != Vec3(0)) moved->transform.SetLocalEulerAngles(restTurn + turn * side);
    if (move != Vec3(0)) moved->transform.SetLocalPosition(restPosition + move * side);
}

}  // namespace harvale
