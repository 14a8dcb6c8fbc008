// Animals that belong to a scene file, such as those in the pen.

#include "crops_animals/animals/AnimalsMovement.h"

#include "core/CoreTest.h"
#include "crops_animals/Components.h"

namespace harvale {
namespace {

class AnimalsMovementTest : public CoreTest {
protected:
    AnimalsMovementTest() {
        RegisterCropsAnimalsComponents();
        pen = SceneFile::Load("crops_animals/animals/Pen");
        Frame();
        animals = pen->GetComponentInChildren<AnimalController>();
    }
    float FromTrough(const char* animal) const {
        return glm::distance(pen->FindDescendant(animal)->transform.Position(),
                             pen->FindDescendant("Trough")->transform.Position());
    }
    std::string Playing(const char* animal) const {
        return pen->FindDescendant(animal)->GetComponentInChildren<Animator>()->State();
    }

    Ref<GameObject> pen;
    Ref<AnimalController> animals;
};

TEST_F(AnimalsMovementTest, TheyComeToEatWhenTheirShedIsCalledAndGoTheirWaysAfterwards) {
    Advance(8);
    pen->FindDescendant("Sheep")->GetComponent<AnimalsMovement>()->shedType = ShedType::Cow;
    animals->EatInShedStarted(ShedType::Goat);
    Advance(12);
    EXPECT_LT(FromTrough("Goat"), 2);
    EXPECT_EQ(Playing("Goat"), "eat");
    EXPECT_NE(Playing("Sheep"), "eat");

    animals->AnimalWonder(ShedType::Goat);
    Advance(5);
    EXPECT_GT(FromTrough("Goat"), 2);
}

}  // namespace
}  // namespace harvale
