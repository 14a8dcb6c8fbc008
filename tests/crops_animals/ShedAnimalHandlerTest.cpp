// The animals that walk about their sheds.

#include "crops_animals/animals/ShedAnimalHandler.h"

#include "crops_animals/CropsTest.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "engine/world/PartMotion.h"

namespace harvale {
namespace {

class ShedAnimalHandlerTest : public CropsTest {
protected:
    static Ref<ShedAnimalHandler> Shed(int id) {
        for (const Ref<AnimalShelter>& shed : World::Get().FindAll<AnimalShelter>()) {
            if (shed->shelterId == id) return shed->GetComponent<ShedAnimalHandler>();
        }
        return {};
    }
    static size_t CountModels() { return World::Get().FindAll<AnimalAnim>().size(); }
};

TEST_F(ShedAnimalHandlerTest, EachKindIsAtHomeOrOnTheMeadow) {
    const Ref<ShedAnimalHandler> cows = Shed(1);
    const size_t kinds = cows->CountModels(), all = CountModels();
    ASSERT_GE(kinds, 2u);
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const std::vector<AssetInfo> owned = catalogue->GetAssetsDataInShed(1);
    const Ref<SpinPart> radar = cows->object().GetComponentInChildren<SpinPart>();
    EXPECT_TRUE(radar->isEnabled());

    for (const AssetInfo& cow : owned) catalogue->UpdateIsAnimalFeedPause(cow.id, true, "");
    catalogue->UpdateIsAnimalFeedPause(owned[0].id, true, "");
    host.Frames(2);
    EXPECT_EQ(cows->CountModels(), 0u);
    EXPECT_EQ(CountModels(), all - kinds);
    EXPECT_FALSE(radar->isEnabled()) << "the machines rest while nobody is there";

    catalogue->UpdateIsAnimalFeedPause(owned[0].id, false, "");
    catalogue->UpdateIsAnimalFeedPause(owned[0].id, false, "");
    host.Frames(2);
    EXPECT_EQ(cows->CountModels(), 1u) << "told twice, it comes home once";
    EXPECT_EQ(CountModels(), all - kinds + 1);
    EXPECT_TRUE(radar->isEnabled());
}

TEST_F(ShedAnimalHandlerTest, AnimalsWalkRoundTheirShedAndStayOnTheGround) {
    const Ref<AnimalAnim> animal = World::Get().FindAll<AnimalAnim>().front();
    const Vec3 start = animal->transform().Position();
    float farthest = 0;
    for (int i = 0; i < 60; ++i) {
        host.Advance(500ms);
        farthest = std::max(farthest, glm::distance(animal->transform().Position(), start));
        EXPECT_EQ(animal->transform().Position().y, 0);
    }
    EXPECT_GT(farthest, 2);
}

}  // namespace
}  // namespace harvale
