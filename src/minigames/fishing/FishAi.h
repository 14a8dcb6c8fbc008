#pragma once
/// A fish: it swims from one waypoint of its level to the next and turns away from others. On the hook it hangs by its
/// mouth and comes along.

#include <string>

#include "engine/scene/GameObject.h"
#include "engine/world/Animator.h"

namespace harvale {

class FishAi : public Component {
    HARVALE_COMPONENT(FishAi)
public:
    /// Points and speed come from the rules of its level. The children of `fishMovePoints` are the waypoints, at one of
    /// which it begins.
    void SetFishData(int id, std::string name, int level, std::string imageUrl, Ref<GameObject> fishMovePoints);

    /// Ties it to the hook: from now on its mouth is where that point is.
    void SetFishMouth(Ref<GameObject> mouth);
    /// The object that carries it once it is caught.
    void SetGrabbingPoint(Ref<GameObject> point) { grabbingPoint = point; }
    void SetCaught() { isCaught = true; }

    /// Tells fish of one kind apart.
    int GetObjectInstanceId() const { return object().InstanceId(); }
    int GetFishPoints() const { return points; }
    int GetFishId() const { return fishId; }
    int GetLevel() const { return level; }
    const std::string& GetImageUrl() const { return fishImageUrl; }
    bool GetIsCaught() const { return isCaught; }
    /// The waypoint to which it swims; none while it looks for the next.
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
    float distance = 0;  // to that point, before the last movement
    Ref<GameObject> grabbingPoint, fishMouth;
    Ref<Animator> animator;
};

}  // namespace harvale
