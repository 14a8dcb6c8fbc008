// The animals that walk about their sheds.

#include "crops_animals/animals/ShedAnimalHandler.h"

#include "crops_animals/CropsTest.h"
#include "crops_animals/animals/GrazingAnimalsManager.h"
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
    ASSERT_GE(cows->CountModels(), 2u);
    const size_t others = CountModels() - cows->CountModels() - GrazingAnimalsManager::instance()->CountModels();
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const std::vector<AssetInfo> owned = catalogue->GetAssetsDataInShed(1);
    const Ref<SpinPart> radar = cows->object().GetComponentInChildren<SpinPart>();
    EXPECT_TRUE(radar->isEnabled());

    for (const AssetInfo& cow : owned) catalogue->UpdateIsAnimalFeedPause(cow.id, true, "");
    catalogue->UpdateIsAnimalFeedPause(owned[0].id, true, "");
    host.Frames(2);
    EXPECT_EQ(cows->CountModels(), 0u);
    EXPECT_EQ(CountModels(), others + GrazingAnimalsManager::instance()->CountModels());
    EXPECT_FALSE(radar->isEnabled()) << "the machines rest while nobody is there";

    catalogue->UpdateIsAnimalFeedPause(owned[0].id, false, "");
    catalogue->UpdateIsAnimalFeedPause(owned[0].id, false, "");
    host.Frames(2);
    EXPECT_EQ(cows->CountModels(), 1u) << "told twice, it comes home once";
    EXPECT_EQ(CountModels(), others + 1 + GrazingAnimalsManager::instance()->CountModels());
    EXPECT_TRUE(radar->isEnabled());
}

TEST_F(ShedAnimalHandlerTest, NoMoreKindsShowThanThereIsRoomFor) {
    const Ref<ShedAnimalHandler> hens = Shed(2);
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const std::vector<AssetInfo> kinds = catalogue->GetAssetsDataInShed(2);
    ASSERT_GE(kinds.size(), 3U);
    const FieldInfo* room = hens->type().fields->Find("maxAnimalCount");
    room->type->Read(room->In(hens.Get()), 2, {});
    for (const bool isGrazing : {true, false}) {
        for (const AssetInfo& hen : kinds) catalogue->UpdateIsAnimalFeedPause(hen.id, isGrazing, "");
        EXPECT_EQ(hens->CountModels(), isGrazing ? 0U : 2U);
    }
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

TEST_F(ShedAnimalHandlerTest, NobodyStaysWhereAnotherOneStands) {
    const std::vector<Ref<AnimalAnim>> animals = World::Get().FindAll<AnimalAnim>();
    std::vector<Vec3> before(animals.size());
    for (int second = 0; second < 90; ++second) {
        host.Advance(1s);
        std::vector<Vec3> resting;
        for (size_t i = 0; i < animals.size(); ++i) {
            const Vec3 now = animals[i]->transform().Position();
            if (now == std::exchange(before[i], now)) resting.push_back(now);
        }
        for (size_t i = 1; i < resting.size(); ++i) {
            for (size_t j = 0; j < i; ++j) EXPECT_GT(glm::distance(resting[i], resting[j]), 0.4) << second;
        }
    }
}

TEST_F(ShedAnimalHandlerTest, UpToTwoOfAKindGraze) {
    const Ref<GrazingAnimalsManager> meadow = GrazingAnimalsManager::instance();
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    catalogue->UpdateIsAnimalFeedPause("dor", false, "");
    EXPECT_EQ(meadow->CountModels(), 0u);
    const struct {
        double owned;
        size_t shown;
    } rows[] = {{0.9, 0}, {1, 1}, {5, 2}};
    for (const auto& row : rows) {
        catalogue->updateAssetBalance("dor", row.owned, 0);
        for (int i = 0; i < 3; ++i) catalogue->UpdateIsAnimalFeedPause("dor", true, "");
        EXPECT_EQ(meadow->CountModels(), row.shown) << row.owned;
        catalogue->UpdateIsAnimalFeedPause("dor", false, "");
    }
    for (const AssetInfo& cow : catalogue->GetAssetsDataInShed(1)) {
        for (int i = 0; i < 9; ++i) catalogue->UpdateIsAnimalFeedPause(cow.id, true, "");
    }
    EXPECT_LE(meadow->CountModels(), 8u);
}

}  // namespace
}  // namespace harvale
