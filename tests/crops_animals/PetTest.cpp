// The pet that follows the farmer.

#include "crops_animals/animals/Pet.h"

#include <gmock/gmock.h>

#include "crops_animals/CropsTest.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/host/Address.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

class PetTest : public CropsTest {
protected:
    static Ref<Pet> ThePet() { return World::Get().FindAll<Pet>().front(); }
    static float Distance() {
        return glm::distance(ThePet()->transform().Position(), ThePet()->farmer->transform.Position());
    }
};

TEST_F(PetTest, ADeviceKeepsItsPetUntilThePlayerSignsOut) {
    SettingsStore& settings = Services::Settings();
    const int chosen = settings.GetInteger("SelectedPet", -1);
    EXPECT_EQ(int(ThePet()->petType), chosen);
    for (const int stored : {0, 1, 2, 7}) {
        settings.SetInteger("SelectedPet", stored);
        World::Get().LoadScene("GameScene");
        host.Frames(2);
        for (int i = 0; i < 100 && World::Get().FindAll<Pet>().empty(); ++i) host.Advance(100ms);
        EXPECT_EQ(World::Get().FindAll<Pet>().size(), 1U);
        if (stored < 3) EXPECT_EQ(int(ThePet()->petType), stored);
        EXPECT_EQ(int(ThePet()->petType), settings.GetInteger("SelectedPet", -1)) << "one that is gone is replaced";
    }
    LoadGameData::ForgetPlayer();
    EXPECT_FALSE(settings.Has("SelectedPet"));
}

TEST_F(PetTest, ItGreetsThePlayerOnceHeSeesTheFarm) {
    std::vector<bool> wasCovered;
    dynamic_cast<SilentAudioDevice&>(Services::Audio()).onStart.Add([&](const StartedSound& sound) {
        const bool isVoice = sound.clip == "CatSound" || sound.clip == "DogSound" || sound.clip == "RabbitSound";
        if (isVoice) wasCovered.push_back(LoadGameData::instance()->IsLoadingPageShown());
    });
    LoadGameData::instance()->EnableSceneTransitionLoadingPage();
    World::Get().LoadScene("GameScene");
    host.Advance(10s);
    EXPECT_THAT(wasCovered, testing::ElementsAre(false));
}

TEST_F(PetTest, ItRunsAfterTheFarmerAndRestsBesideHim) {
    const Ref<Pet> pet = ThePet();
    const Ref<NavigationAgent> agent = pet->GetComponent<NavigationAgent>();
    for (int i = 0; i < 100 && agent->isEnabled(); ++i) host.Advance(100ms);
    ASSERT_FALSE(agent->isEnabled());

    pet->farmer->transform.SetPosition(pet->transform().Position() + Vec3(0, 0, 8));
    host.Frames(3);
    EXPECT_EQ(pet->object().GetComponentInChildren<Animator>()->State(), "Follow");
    EXPECT_FLOAT_EQ(agent->speed, 3.5F) << "far behind it runs as fast as it can";
    for (int i = 0; i < 200 && agent->isEnabled(); ++i) host.Advance(100ms);
    EXPECT_FALSE(agent->isEnabled());
    EXPECT_NEAR(Distance(), 3, 0.5);
}

TEST_F(PetTest, WhereItCanComeNoNearerItWaits) {
    const Ref<Pet> pet = ThePet();
    const Ref<GameObject> barn = World::Get().FindObject("/GameScene/PlayerFarm/Buildings")->FindDescendant("Barn");
    const Vec3 inside = barn->GetComponent<Collider>()->WorldBounds().Center();
    pet->farmer->transform.SetPosition({inside.x, 0, inside.z});
    const auto isRunning = [&] { return pet->object().GetComponentInChildren<Animator>()->State() == "Follow"; };
    for (int i = 0; i < 300 && (i < 10 || isRunning()); ++i) host.Advance(100ms);
    EXPECT_GT(Distance(), 3.1);
    host.Advance(5s);
    EXPECT_FALSE(isRunning());
    EXPECT_THAT(dynamic_cast<SilentAudioDevice&>(Services::Audio()).Clips(), testing::Not(testing::Contains("PetRun")));
}

TEST_F(PetTest, WhatItRestsOnAnswersATapAsWell) {
    const Ref<GameObject> field = World::Get().FindObject("/GameScene/PlayerFarm/CropLand_4_3");
    const Ref<Pet> pet = ThePet();
    pet->farmer->transform.SetPosition(field->transform.Position());
    pet->transform().SetPosition(field->transform.Position());
    host.Frames(5);
    host.Tap(Address::Of(pet->object()));
    host.Advance(500ms);
    EXPECT_TRUE(host.IsVisible("CropDetailedPanel.tools[5]"));
}

TEST_F(PetTest, ItGoesRoundBuildings) {
    const Ref<GameObject> barn = World::Get().FindObject("/GameScene/PlayerFarm/Buildings")->FindDescendant("Barn");
    const Bounds walls = barn->GetComponent<Collider>()->WorldBounds();
    const Ref<Pet> pet = ThePet();
    const Vec3 middle = walls.Center(), behind(middle.x, 0, walls.min.z - 4), front(middle.x, 0, walls.max.z + 4);
    pet->transform().SetPosition(behind);
    pet->farmer->transform.SetPosition(front);
    float deepest = 100;
    for (int i = 0; i < 300 && Distance() > 4; ++i) {
        host.Advance(100ms);
        pet->farmer->transform.SetPosition(front);
        deepest = std::min(deepest, glm::distance(pet->transform().Position(), Vec3(middle.x, 0, middle.z)));
    }
    EXPECT_LT(Distance(), 4);
    EXPECT_GT(deepest, 2) << "not through the barn";
}

}  // namespace
}  // namespace harvale
