#include "farm/scenery/ClockTower.h"

#include "core/HV_Timer.h"
#include "engine/base/Clock.h"

namespace harvale {
namespace {

constexpr float timeInterval = 60;

/// Outward direction of the dial on which a hand lies: along the axis on which the hand is farthest from the middle.
Vec3 OutwardsOf(Vec3 place) {
    return std::abs(place.x) > std::abs(place.z) ? Vec3(std::copysign(1.0F, place.x), 0, 0)
                                                 : Vec3(0, 0, std::copysign(1.0F, place.z));
}

}  // namespace

HARVALE_DEFINE_COMPONENT(ClockTower, Component, dials)

void ClockTower::OnFrame() {
    actualTime -= Clock::Get().FrameSeconds();
    if (actualTime > 0) return;
    updateClockTower();
    actualTime = timeInterval;
}

/// Starts from 180 degrees, as the hands of the model point down.
void ClockTower::updateClockTower() {
    const DateTime now = HV_Timer::instance()->GetCurrentTime();
    TurnHands("minute", 180 - 6 * float(now.Minute()));
    TurnHands("hour", 180 - 30 * float(now.Hour()));
}

void ClockTower::TurnHands(const std::string& name, float degrees) {
    for (int dial = 1; dial <= dials; ++dial) {
        const Ref<GameObject> hand = object().FindDescendant(name + std::to_string(dial));
        if (!hand) continue;
        const Vec3 outwards = OutwardsOf(hand->transform.LocalPosition());
        // Positive angles turn clockwise as seen from outside, hence the minus.
        hand->transform.SetLocalRotation(glm::angleAxis(glm::radians(-degrees), outwards));
    }
}

}  // namespace harvale
