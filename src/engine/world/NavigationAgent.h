#pragma once
/// Walks its object over the navigation surface, round obstacles, to a destination.
///
/// When a destination is cut off, the agent goes as near as possible. Switched off, it forgets its way. Never switch
/// on an agent and an obstacle of the same object together: the agent would stand in its own way.

#include "engine/scene/GameObject.h"
#include "engine/world/NavigationMesh.h"

namespace harvale {

class NavigationAgent : public Component {
    HARVALE_COMPONENT(NavigationAgent)
public:
    float speed = 3.5F;          ///< units a second
    float turnSpeed = 360;       ///< degrees a second
    float stoppingDistance = 0;  ///< stops this far before the end of its way
    bool isStopped = false;      ///< stands still and keeps its way

    /// Ignored, with a line in the log, while the agent is switched off.
    void SetDestination(Vec3 point);
    Vec3 Destination() const { return destination; }
    void ClearPath();

    /// True while the agent has a way; false once it has arrived.
    bool HasPath() const { return state == State::Walking; }
    /// True while the agent has a destination, but there is no surface yet to find a way on.
    bool IsPathPending() const { return state == State::Waiting; }
    /// Distance along the last way to its end; 0 when there was none.
    float RemainingDistance() const;
    Vec3 Velocity() const { return velocity; }

protected:
    void OnFrame() override;
    void OnDisable() override { ClearPath(); }

private:
    enum class State { Idle, Waiting, Walking };
    void FindWay();
    void Walk(float seconds);
    void TurnTowards(Vec3 direction, float seconds);

    Vec3 destination{0}, velocity{0};
    WalkPath path;
    int nextCorner = 0;
    uint32_t surfaceVersion = 0;
    State state = State::Idle;
};

}  // namespace harvale
