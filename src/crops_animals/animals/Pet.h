#pragma once
/// The farm's pet. It follows the farmer, the faster the further it falls behind, makes its sound now and then, and
/// jumps when it is tapped. `PetManager` brings it.

#include <optional>

#include "engine/audio/AudioSource.h"
#include "engine/world/Animator.h"
#include "engine/world/NavigationAgent.h"

namespace harvale {

class NavigationObstacle;

class Pet : public Component {
    HARVALE_COMPONENT(Pet)
public:
    enum class PetType { CAT, DOG, RABBIT };

    PetType petType = PetType::CAT;
    Ref<GameObject> farmer;

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnPress() override;

private:
    bool HasComeAsNearAsItCan() const;
    void Run(float distance);
    void Rest();
    void MakeSound();

    float followDistance = 3;  // distance to the farmer: the pet follows when he is further away, and stops there
    float minSpeed = 2, maxSpeed = 3.5F;
    int minSoundInterval = 180, maxSoundInterval = 300;  // seconds
    Ref<NavigationAgent> navMeshAgent;
    Ref<NavigationObstacle> navMeshObstacle;
    Ref<Animator> animator;
    std::optional<AudioSource> runningSFX;
    float idleTimer = 0, idleInterval = 0;  // 0: the first sound comes as soon as the farm shows
};

}  // namespace harvale
