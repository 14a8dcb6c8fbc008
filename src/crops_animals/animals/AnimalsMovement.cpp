#include "crops_animals/animals/AnimalsMovement.h"

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/world/NavigationSurface.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AnimalsMovement, Component, shedType, initialPosition, insideShedPosition, eatPosition,
                         animalWanderShedPosition)
HARVALE_DEFINE_COMPONENT(AnimalController, Component)

namespace {

constexpr float secondsOfBlend = 0.25F;

}  // namespace

void AnimalsMovement::OnStart() {
    navMeshAgent = GetComponent<NavigationAgent>();
    meshObstacle = GetComponent<NavigationObstacle>();
    animalAnimator = object().GetComponentInChildren<Animator>();
    SetWalking(false);
    RestartRoutine(move, WalkTo(initialPosition->transform.Position()));
}

void AnimalsMovement::SetWalking(bool isWalking) {
    // Never enables both at once: the animal's own obstacle would block its way.
    if (isWalking) meshObstacle->SetEnabled(false);
    navMeshAgent->SetEnabled(isWalking);
    if (!isWalking) meshObstacle->SetEnabled(true);
    animalAnimator->CrossFade(isWalking ? "walk" : "idle0", secondsOfBlend);
}

/// Wanders, rests or goes into the shed, at random. An animal that is in the shed and draws it again stays until
/// `AnimalController` calls it.
void AnimalsMovement::ChooseMove() {
    switch (Random::Shared().Range(0, 3)) {
        case 0:
            return Wander();
        case 1:
            return RestartRoutine(move, Rest());
        default:
            if (animalMoves == AnimalMoves::inSHed) return;
            animalMoves = AnimalMoves::inSHed;
            RestartRoutine(move, WalkTo(insideShedPosition->transform.Position()));
    }
}

void AnimalsMovement::Wander() {
    animalMoves = AnimalMoves::wander;
    const size_t point = Random::Shared().IndexOf(animalWanderShedPosition);
    Vec3 place = animalWanderShedPosition.at(point)->transform.Position();
    place.y = transform().Position().y;
    RestartRoutine(move, WalkTo(place));
}

void AnimalsMovement::Eat() {
    animalMoves = AnimalMoves::eat;
    RestartRoutine(move, WalkTo(eatPosition->transform.Position()));
}

Routine AnimalsMovement::Rest() {
    if (animalMoves != AnimalMoves::inSHed) animalMoves = AnimalMoves::idle;
    animalAnimator->CrossFade(Random::Shared().Range(0, 2) == 0 ? "idle0" : "idle1", secondsOfBlend);
    co_await Seconds(Random::Shared().Range(5.0F, 10.0F));
    ChooseMove();
}

Routine AnimalsMovement::WalkTo(Vec3 place) {
    co_await Seconds(1);
    SetWalking(true);
    navMeshAgent->SetDestination(place);
    const auto hasArrived = [this] { return !navMeshAgent->IsPathPending() && !navMeshAgent->HasPath(); };
    co_await Until(hasArrived);
    SetWalking(false);
    if (animalMoves == AnimalMoves::eat)
        animalAnimator->CrossFade("eat", secondsOfBlend);
    else
        ChooseMove();
}

void AnimalsMovement::OnPress() {
    if (animalMoves != AnimalMoves::eat) animalAnimator->CrossFade("tap", secondsOfBlend);
}

std::vector<Ref<AnimalsMovement>> AnimalController::AnimalsOf(ShedType shed) const {
    std::vector<Ref<AnimalsMovement>> animals = object().GetComponentsInChildren<AnimalsMovement>();
    std::erase_if(animals, [shed](const Ref<AnimalsMovement>& animal) { return animal->shedType != shed; });
    return animals;
}

void AnimalController::AnimalWonder(ShedType shed) {
    for (const Ref<AnimalsMovement>& animal : AnimalsOf(shed)) animal->Wander();
}

void AnimalController::EatInShedStarted(ShedType shed) {
    for (const Ref<AnimalsMovement>& animal : AnimalsOf(shed)) animal->Eat();
}

void AnimalController::OnFrame() {
    if (Input::Get().IsKeyPressed("E")) EatInShedStarted(ShedType::Goat);
}

}  // namespace harvale
