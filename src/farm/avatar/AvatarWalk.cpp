#include "farm/avatar/AvatarWalk.h"

#include "core/AudioManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(AvatarWalk, Component, (FootOnGrass))

void AvatarWalk::FootOnGrass() {
    constexpr float shortestStep = 0.2F;
    const bool isWalking = glm::distance(transform().Position(), lastStep) > shortestStep;
    lastStep = transform().Position();
    if (isWalking && AudioManager::exists()) AudioManager::instance()->Play("characterWalk", 0.7F);
}

}  // namespace harvale
