#pragma once
/// A fish: it swims from one waypoint of its level to the next and turns away from other fish. On the hook it hangs by
/// its mouth and comes along.

#include <string>

#include "engine/scene/GameObject.h"
#include "engine/world/Animator.h"

namespace harvale {

class FishAi : public Component {
    HARVALE_COMPONENT(FishAi)
public:
    /// Places the fish at a random waypoint: the waypoints are the children of `fishMovePoints`. The server's rules for
    /// `level` give its points and speed.
    void SetFishData(int id, std::string name, int level, std::string imageUrl, Ref<GameObject> fishMovePoints);

    /// Sets the point of the hook at which the fish hangs by its mouth, and plays its animation for being caught.
    void SetFishMouth(Ref<GameObject> mouth);
    /// Sets the object that becomes the parent of a caught fish.
    void SetGrabbingPoint(Ref<GameObject> point) { grabbingPoint = point; }
    void SetCaught() { isCaught = true; }

    /// Id of the scene object, by which fish of the same kind differ.
    int GetObjectInstanceId() const { return object().InstanceId(); }
    int GetFishPoints() const { return points; }
    int GetFishId() const { return fishId; }
    int GetLevel() const { return level; }
    const std::string& GetImageUrl() const { return fishImageUrl; }
    bool GetIsCaught() const { return isCaught; }
    /// The waypoint that the fish swims to; null until it has chosen the next one.
    Ref<GameObject> CurrentTarget() const { return currentTargetPoint; }

protected:
    void OnFrame() override;

private:
    void HangOnHook(float seconds);
    void SwimOn(float seconds);
    void LookAhead();
    Ref<GameObject> RandomWaypoint() const;

    int fishId = 0;
    std::string fishName, fishImageUrl;
    int level = 0, points = 0;
    float minSpeed = 0, maxSpeed = 0, speed = 0;  ///< units a second
    bool isCaught = false;

    Ref<GameObject> fishMovePoints, currentTargetPoint;
    float distance = 0;  // distance to the waypoint before the last movement
    Ref<GameObject> grabbingPoint, fishMouth;
    Ref<Animator> animator;
};

}  // namespace harvale
