#include "core/widgets/Confetti.h"

#include "engine/base/Random.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Graphic.h"

namespace harvale {
namespace {

constexpr double secondsBetween = 0.05, secondsOfFall = 5;
constexpr float smallest = 0.1F, largest = 0.5F;

}  // namespace

HARVALE_DEFINE_COMPONENT(Confetti, Component, secondsUntilFirst, maxPaperAnimationTime, paperStyles)

void Confetti::OnEnable() {
    StartRoutine(StartPaperFallingAnimation());
}

void Confetti::OnDisable() {
    object().DestroyChildren();
}

Routine Confetti::StartPaperFallingAnimation() {
    co_await Seconds(secondsUntilFirst);
    for (double time = 0; time < maxPaperAnimationTime; time += secondsBetween) {
        SpawnPaper();
        co_await Seconds(secondsBetween);
    }
}

void Confetti::SpawnPaper() {
    Random& random = Random::Shared();
    const Ref<GameObject> paper = SceneFile::Make("controls/Paper", object());
    paper->GetComponent<Image>()->SetIcon(paperStyles[random.IndexOf(paperStyles)]);
    const float half = rect().Width() / 2, height = paper->rect()->AnchoredPosition().y;
    paper->rect()->SetAnchoredPosition({random.Range(-half, half), height});
    paper->transform.SetLocalScale(Vec3(random.Range(smallest, largest)));
    CallLater(secondsOfFall, [paper] { GameObject::Destroy(paper); });
}

}  // namespace harvale
