#include "crops_animals/animals/Pet.h"

#include <algorithm>

#include "core/AudioManager.h"
#include "core/constants/GameConst.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/host/Services.h"
#include "engine/world/NavigationSurface.h"
#include "engine/world/PointerOnColliders.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Pet, Component, followDistance, minSpeed, maxSpeed, minSoundInterval, maxSoundInterval)

void Pet::OnStart() {
    navMeshAgent = GetComponent<NavigationAgent>();
    navMeshObstacle = GetComponent<NavigationObstacle>();
    animator = object().GetComponentInChildren<Animator>();
    navMeshAgent->stoppingDistance = followDistance;
    runningSFX.emplace(Services::Audio());
    runningSFX->clip = "PetRun";
    runningSFX->volume = 0.3F;
    runningSFX->isLooping = true;
    Rest();
}

void Pet::OnFrame() {
    const float distance = glm::distance(transform().Position(), farmer->transform.Position());
    if (distance > followDistance && !HasComeAsNearAsItCan()) return Run(distance);
    if (navMeshAgent->isEnabled()) Rest();
    idleTimer += Clock::Get().FrameSeconds();
    if (idleTimer < idleInterval || AudioManager::instance()->isMuted()) return;
    if (!LoadGameData::exists() || !LoadGameData::instance()->IsLoadingPageShown()) MakeSound();
}

/// True at the end of the path. A fence may keep the pet away from the farmer: it then waits until he moves on.
bool Pet::HasComeAsNearAsItCan() const {
    return !navMeshAgent->HasPath() && !navMeshAgent->IsPathPending() &&
           navMeshAgent->Destination() == farmer->transform.Position();
}

/// Runs faster the further the farmer is away, and at full speed from twice `followDistance`.
void Pet::Run(float distance) {
    navMeshObstacle->SetEnabled(false);
    navMeshAgent->SetEnabled(true);
    const float share = std::min(1.0F, (distance - followDistance) / followDistance);
    navMeshAgent->speed = minSpeed + share * (maxSpeed - minSpeed);
    navMeshAgent->SetDestination(farmer->transform.Position());
    animator->SetBool("isRunning", true);
    if (!runningSFX->IsPlaying() && !AudioManager::instance()->isMuted()) runningSFX->Play();
}

void Pet::Rest() {
    navMeshAgent->SetEnabled(false);
    navMeshObstacle->SetEnabled(true);
    animator->SetBool("isRunning", false);
    runningSFX->Stop();
}

/// Jumps, and hands the tap on to the object behind the pet.
void Pet::OnPress() {
    MakeSound();
    animator->SetTrigger("Jump");
    PointerOnColliders::PassOn(LayerMask::AllBut({object().layer()}));
}

void Pet::MakeSound() {
    constexpr const char* sounds[] = {PetConst::CAT_SOUND, PetConst::DOG_SOUND, PetConst::Rabbit_SOUND};
    AudioManager::instance()->Play(sounds[size_t(petType)], 1);
    idleTimer = 0;
    idleInterval = float(Random::Shared().Range(minSoundInterval, maxSoundInterval));
}

}  // namespace harvale
