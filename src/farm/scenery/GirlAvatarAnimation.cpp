#include "farm/scenery/GirlAvatarAnimation.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GirlAvatarAnimation, Component, girlAnimTargetPoints, pathEndThreshold)

void GirlAvatarAnimation::OnStart() {
    navMeshAgent = GetComponent<NavigationAgent>();
    animator = object().GetComponentInChildren<Animator>();
    animator->SetBool("Idle", true);
    if (girlAnimTargetPoints.size() > 1) StartRoutine(Walk());
}

Routine GirlAvatarAnimation::Walk() {
    co_await Seconds(girlAnimTargetPoints[currentTargetIndex].timeToStay);
    navMeshAgent->SetEnabled(true);
    navMeshAgent->isStopped = false;
    navMeshAgent->SetDestination(girlAnimTargetPoints[nextTargetIndex].targetPoint);
    animator->SetBool("Idle", false);
    animator->SetBool("Typing", false);
    animator->SetTrigger("Walking");
    isWalking = true;
}

void GirlAvatarAnimation::OnFrame() {
    if (isWalking && HasArrived(girlAnimTargetPoints[nextTargetIndex])) StayAt(girlAnimTargetPoints[nextTargetIndex]);
}

/// Where a building has come into her way, the end of the way is near enough.
bool GirlAvatarAnimation::HasArrived(const GirlAnimTargetPoint& point) const {
    if (!navMeshAgent->HasPath() && !navMeshAgent->IsPathPending()) return true;
    return glm::distance(transform().Position(), point.targetPoint) <=
           navMeshAgent->stoppingDistance + pathEndThreshold;
}

void GirlAvatarAnimation::StayAt(const GirlAnimTargetPoint& point) {
    navMeshAgent->isStopped = true;
    isWalking = false;
    transform().SetEulerAngles({0, point.targetRotation, 0});
    animator->ResetTrigger("Walking");
    animator->SetBool(point.destination == GirlDestination::FLOATING_BOARD ? "Typing" : "Idle", true);
    currentTargetIndex = nextTargetIndex;
    nextTargetIndex = (nextTargetIndex + 1) % girlAnimTargetPoints.size();
    StartRoutine(Walk());
}

}  // namespace harvale
