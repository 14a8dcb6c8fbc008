#pragma once
/// An animal that a scene file places. At random it wanders about its pen, rests or goes into its shed.
///
/// `AnimalController` calls the animals of a shed out, or to eat. The player's farm doesn't use these components:
/// `AnimalAnim` walks the animals there.

#include <vector>

#include "crops_animals/sheds/ShedKind.h"
#include "engine/world/Animator.h"
#include "engine/world/NavigationAgent.h"

namespace harvale {

class NavigationObstacle;

class AnimalsMovement : public Component {
    HARVALE_COMPONENT(AnimalsMovement)
public:
    enum class AnimalMoves { idle, inSHed, wander, eat };

    ShedType shedType = ShedType::Other;

    void Wander();
    void Eat();
    void AfterAnimalEat() { ChooseMove(); }

protected:
    void OnStart() override;
    void OnPress() override;

private:
    void ChooseMove();
    Routine Rest();
    Routine WalkTo(Vec3 place);
    void SetWalking(bool isWalking);

    Needed<GameObject> initialPosition, insideShedPosition, eatPosition;
    std::vector<Ref<GameObject>> animalWanderShedPosition;
    Ref<NavigationAgent> navMeshAgent;
    Ref<NavigationObstacle> meshObstacle;
    Ref<Animator> animalAnimator;
    AnimalMoves animalMoves = AnimalMoves::idle;
    RoutineId move;
};

/// Gives orders to the animals below its object, to all of one shed at once.
class AnimalController : public Component {
    HARVALE_COMPONENT(AnimalController)
public:
    void AnimalWonder(ShedType shed);
    void EatInShedStarted(ShedType shed);

protected:
    void OnFrame() override;

private:
    std::vector<Ref<AnimalsMovement>> AnimalsOf(ShedType shed) const;
};

}  // namespace harvale
