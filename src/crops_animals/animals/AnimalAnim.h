#pragma once
/// Walks an animal along a loop of points. At each point it does what the point says:
///
///     {"name": "Trough", "position": [1, 0, 2], "WalkPoint": {"timeToStay": 6, "destinationAnim": "EAT_BUCKET"}}

#include <vector>

#include "engine/world/Animator.h"

namespace harvale {

class WalkPoint : public Component {
    HARVALE_COMPONENT(WalkPoint)
public:
    enum class MovementAnim { WALK, WALK_FAST, RUN, PICK };
    enum class DestinationAnim { IDLE1, IDLE2, DROP, EAT_BUCKET, EAT_GROUND, TAP, DANCE };

    float targetRotation = 0;                        ///< yaw of an animal that rests here, relative to the point
    float timeToStay = 0;                            ///< seconds
    MovementAnim movementAnim = MovementAnim::WALK;  ///< on the way here
    DestinationAnim destinationAnim = DestinationAnim::IDLE1;
    Ref<Component> guest;  ///< the animal that is here, on its way here, or on its way to the next point

    /// The point's place on the ground, even while the player lifts the shed.
    Vec3 Place() const;
    float Yaw() const;
};
HARVALE_ENUM(WalkPoint::MovementAnim, WALK, WALK_FAST, RUN, PICK)
HARVALE_ENUM(WalkPoint::DestinationAnim, IDLE1, IDLE2, DROP, EAT_BUCKET, EAT_GROUND, TAP, DANCE)

/// Distance from `place` to the nearest point that an animal other than `animal` stands on, walks to or leaves.
float RoomAt(const WalkPoint& place, const std::vector<Ref<WalkPoint>>& points, const Component* animal = nullptr);

class AnimalAnim : public Component {
    HARVALE_COMPONENT(AnimalAnim)
public:
    float speed = 1.2F;  ///< units a second
    float rotSpeed = 3;
    float room = 1.9F;  ///< least distance from the animal's next point to the points of others
    float pathEndThreshold = 0.2F;

    /// Puts the animal on the point with the index `start`, where it begins its round.
    void SetMovingPath(std::vector<Ref<WalkPoint>> path, size_t start);

protected:
    void OnFrame() override;

private:
    Routine GoRound(size_t start);
    bool MaySetOffTo(const Ref<WalkPoint>& goal) const;
    bool IsAt(const WalkPoint& point) const;
    void StepTowards(const WalkPoint& goal);
    void Turn(Quat wanted);

    std::vector<Ref<WalkPoint>> points;
    Vec3 home{0};
};

}  // namespace harvale
