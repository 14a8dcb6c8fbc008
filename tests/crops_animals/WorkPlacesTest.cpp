// Where the farmer works on the first farm, he stands free: no fence goes through him, and no animal walks through him.

#include "crops_animals/CropsTest.h"
#include "crops_animals/animals/AnimalAnim.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "engine/world/ModelView.h"
#include "production/producers/StorageStructure.h"

namespace harvale {
namespace {

using WorkPlacesTest = CropsTest;

float DistanceToWay(Vec3 place, Vec3 from, Vec3 to) {
    const Vec3 way = to - from;
    const float share = Clamp01(glm::dot(place - from, way) / std::max(glm::dot(way, way), 1e-6F));
    return glm::distance(place, from + way * share);
}

TEST_F(WorkPlacesTest, AnimalsWalkRoundTheFarmer) {
    const auto sheds = World::Get().FindAll<AnimalShelter>();
    EXPECT_EQ(sheds.size(), 6U) << "with the superheroes'";
    for (const Ref<AnimalShelter>& shed : sheds) {
        const Vec3 place = shed->object().FindDescendant("FeedingPointsHolder")->Child(0)->transform.Position();
        const std::vector<Ref<WalkPoint>> points = shed->object().GetComponentsInChildren<WalkPoint>();
        for (size_t i = 0; i < points.size(); ++i) {
            const Vec3 from = points[i]->transform().Position(),
                       to = points[(i + 1) % points.size()]->transform().Position();
            EXPECT_GT(DistanceToWay(place, from, to), 1) << shed->object().name() << ", after point " << i + 1;
        }
    }
}

TEST_F(WorkPlacesTest, NoFenceGoesThroughHim) {
    std::vector<Bounds> fences;
    for (const Ref<ModelView>& view : World::Get().FindAll<ModelView>()) {
        if (view->object().name() == "fence") fences.push_back(view->WorldBounds());
    }
    EXPECT_GT(fences.size(), 3U);
    const auto expectFree = [&](const GameObject& building, const char* holder) {
        const Vec3 place = building.FindDescendant(holder)->Child(0)->transform.Position();
        for (const Bounds& fence : fences) {
            const Vec3 nearest = glm::clamp(place, fence.min, fence.max);
            EXPECT_GT(glm::distance(Vec2(place.x, place.z), Vec2(nearest.x, nearest.z)), 0.4F) << building.name();
        }
    };
    for (const auto& shed : World::Get().FindAll<AnimalShelter>()) expectFree(shed->object(), "FeedingPointsHolder");
    for (const auto& well : World::Get().FindAll<StorageStructure>()) expectFree(well->object(), "CollectingPtsHolder");
}

}  // namespace
}  // namespace harvale
