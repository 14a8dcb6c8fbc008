#include "farm/scenery/GirlAvatarAnimation.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GirlAvatarAnimation, Component, girlAnimTargetPoints, pathEndThreshold)

void GirlAvatarAnimation::OnStart() {
    navMeshAgent = GetComponent<NavigationAgent>();
    animator = object().GetComponentInChildren<Animator>();
    animator->SetBool("Idle", true);
    if (girlAnimTargetPoints.size() > 1) StartRoutine(WalkOn());
}

Routine GirlAvatarAnimation::WalkOn() {
    co_await Seconds(girlAnimTargetPoints[currentTargetIndex].timeToStay);
    currentTargetIndex = (currentTargetIndex + 1) % girlAnimTargetPoints.size();
    navMeshAgent->SetEnabled(true);
    navMeshAgent->isStopped = false;
    navMeshAgent->SetDestination(girlAnimTargetPoints[currentTargetIndex].targetPoint);
    animator->SetBool("Idle", false);
    animator->SetBool("Typing", false);
    animator->SetTrigger("Walking");
    isWalking = true;
}

void GirlAvatarAnimation::OnFrame() {
    if (isWalking && HasArrived()) Stay();
}

/// True also at the end of her path when a building blocks the rest of it.
bool GirlAvatarAnimation::HasArrived() const {
    if (!navMeshAgent->HasPath() && !navMeshAgent->IsPathPending()) return true;
    return glm::distance(transform().Position(), girlAnimTargetPoints[currentTargetIndex].targetPoint) <=
           navMeshAgent->stoppingDistance + pathEndThreshold;
}

void GirlAvatarAnimation::Stay() {
    const GirlAnimTargetPoint& point = girlAnimTargetPoints[currentTargetIndex];
    navMeshAgent->isStopped = true;
    isWalking = false;
    transform().SetEulerAngles({0, point.targetRotation, 0});
    animator->ResetTrigger("Walking");
    animator->SetBool(point.destination == GirlDestination::FLOATING_BOARD ? "Typing" : "Idle", true);
    StartRoutine(WalkOn());
}

}  // namespace harvale
