#pragma once
/// The girl who walks her round on the farm: from the house to a board at which she types, to the meadow and home
/// again.

#include "engine/scene/GameObject.h"
#include "engine/world/Animator.h"
#include "engine/world/NavigationAgent.h"

namespace harvale {

enum class GirlDestination { HOUSE, FLOATING_BOARD, OPEN_AREA };
HARVALE_ENUM(GirlDestination, HOUSE, FLOATING_BOARD, OPEN_AREA)

class GirlAvatarAnimation : public Component {
    HARVALE_COMPONENT(GirlAvatarAnimation)
public:
    struct GirlAnimTargetPoint {
        Vec3 targetPoint{0};
        float targetRotation = 0;  ///< yaw once she is there
        float timeToStay = 5;      ///< seconds
        GirlDestination destination = GirlDestination::HOUSE;
        HARVALE_RECORD(GirlAnimTargetPoint, targetPoint, targetRotation, timeToStay, destination)
    };

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Routine WalkOn();
    bool HasArrived() const;
    void Stay();

    std::vector<GirlAnimTargetPoint> girlAnimTargetPoints;
    float pathEndThreshold = 0.2F;
    Ref<Animator> animator;
    Ref<NavigationAgent> navMeshAgent;
    size_t currentTargetIndex = 0;  // where she is or walks to
    bool isWalking = false;
};

}  // namespace harvale
