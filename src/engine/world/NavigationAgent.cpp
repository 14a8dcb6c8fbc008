/*
 * Moves an object along the corners of a path that the navigation surface finds. A destination
 * makes the agent wait until a surface is ready, then walk, then idle on arrival. Each frame first
 * checks the way against the surface's version, then takes one step.
 */
#include "engine/world/NavigationAgent.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/world/NavigationSurface.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(NavigationAgent, Component, speed, turnSpeed, stoppingDistance, isStopped)

namespace {

/// Leaves out the height, as ways run over the ground.
float DistanceOnGround(Vec3 a, Vec3 b) {
    return glm::distance(Vec2(a.x, a.z), Vec2(b.x, b.z));
}

}  // namespace

void NavigationAgent::SetDestination(Vec3 point) {
    if (!IsActiveAndEnabled()) {
        Log::Warning("{} is sent somewhere while its agent is off", object().name());
        return;
    }
    destination = point;
    // Waiting rather than walking, so that `FindWay` doesn't keep the way to the old destination.
    state = State::Waiting;
    FindWay();
}

void NavigationAgent::ClearPath() {
    state = State::Idle;
    path.count = nextCorner = 0;
    velocity = Vec3(0);
}

void NavigationAgent::FindWay() {
    const Ref<NavigationSurface> surface = NavigationSurface::Current();
    if (!surface || !surface->IsReady()) {
        state = State::Waiting;
        return;
    }
    // The way holds until the surface changes; then it is searched anew from the present position.
    if (state == State::Walking && surface->Version() == surfaceVersion) return;
    surfaceVersion = surface->Version();
    nextCorner = 0;
    state = surface->FindPath(transform().Position(), destination, path) ? State::Walking : State::Idle;
}

float NavigationAgent::RemainingDistance() const {
    if (nextCorner >= path.count) return 0;
    float distance = DistanceOnGround(transform().Position(), path.corners[size_t(nextCorner)]);
    for (int i = nextCorner + 1; i < path.count; ++i) {
        distance += DistanceOnGround(path.corners[size_t(i) - 1], path.corners[size_t(i)]);
    }
    return distance;
}

void NavigationAgent::OnFrame() {
    // Cleared first, so an idle or stopped agent reports no velocity.
    velocity = Vec3(0);
    if (state == State::Idle || isStopped) return;
    FindWay();
    if (state == State::Walking) Walk(Clock::Get().FrameSeconds());
}

void NavigationAgent::Walk(float seconds) {
    const Vec3 start = transform().Position();
    const float untilStop = RemainingDistance() - stoppingDistance;
    float left = std::min(speed * seconds, untilStop);
    Vec3 place = start;
    // One frame may pass several corners: what is left after reaching one is walked towards the
    // next.
    while (left > 0) {
        const Vec3 corner = path.corners[size_t(nextCorner)];
        const float step = std::min(left, DistanceOnGround(place, corner));
        place += Normalized(Vec3(corner.x - place.x, 0, corner.z - place.z)) * step;
        left -= step;
        if (left <= 0 || nextCorner + 1 == path.count) break;
        ++nextCorner;
    }
    // A frame of 0 seconds doesn't change the place, so the division below never gets 0.
    if (place != start) {
        TurnTowards(place - start, seconds);
        place.y = NavigationSurface::Current()->GroundHeight(place);
        transform().SetPosition(place);
        velocity = (place - start) / seconds;
    }
    // Also ends a walk that begins within the stopping distance.
    if (untilStop <= speed * seconds) state = State::Idle;
}

void NavigationAgent::TurnTowards(Vec3 direction, float seconds) {
    const float yaw = transform().EulerAngles().y;
    const float wanted = glm::degrees(std::atan2(direction.x, direction.z));
    // Brings the turn into -180 to 180 degrees, the shorter way round: from 350 to 10 gives 20,
    // not -340.
    const float turn = std::remainder(wanted - yaw, 360.0F);
    transform().SetEulerAngles({0, yaw + std::clamp(turn, -turnSpeed * seconds, turnSpeed * seconds), 0});
}

}  // namespace harvale
