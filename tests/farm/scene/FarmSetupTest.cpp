// The player's farm is built from what the server has stored.

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/scene/World.h"
#include "engine/world/CameraView.h"
#include "engine/world/PointerOnColliders.h"
#include "farm/scene/FarmSetup.h"
#include "farm/scene/GameManager.h"
#include "host/TestHost.h"
#include "session/AssetInfo.h"

namespace harvale {
namespace {

std::vector<AssetInfo> PlacedOf(const std::string& assetId) {
    std::vector<AssetInfo> found;
    for (const Ref<GameObject>& object : FarmSetup::instance()->GetPlacedObjects()) {
        const AssetInfo& info = object->GetComponent<PlacedAsset>()->info;
        if (info.id == assetId) found.push_back(info);
    }
    return found;
}

std::vector<std::string> Places() {
    std::vector<std::string> places;
    for (const Ref<GameObject>& object : FarmSetup::instance()->GetPlacedObjects()) {
        const Vec3 place = object->transform.Position();
        places.push_back(fmt::format("{} at {} {}", object->GetComponent<PlacedAsset>()->info.id, place.x, place.z));
    }
    return places;
}

/// Name of the crop's stage that shows on the field; "" if none does.
std::string CropOn(const AssetInfo& field) {
    const Ref<GameObject> object = FarmSetup::instance()->GetPlacedObjectByPosId(field.positionId);
    for (const char* holder : {"DefaultCropHolder", "CarrotCropHolder"}) {
        const Ref<GameObject> stages = object->Find(holder);
        for (size_t i = 0; stages && i < stages->ChildCount(); ++i) {
            if (stages->Child(i)->IsActive()) return std::string(holder) + "/" + stages->Child(i)->name();
        }
    }
    const Ref<GameObject> seeds = object->Find("SeedsObj");
    return seeds && seeds->IsActive() ? "SeedsObj" : "";
}

/// The mark above the crop: its icon, or the first part of the time left.
std::string MarkOn(const AssetInfo& field) {
    const Ref<GameObject> object = FarmSetup::instance()->GetPlacedObjectByPosId(field.positionId);
    const Ref<GameObject> icon = object->FindDescendant("ActionImg"), time = object->FindDescendant("StatsTxt");
    if (icon->IsActive()) return icon->GetComponent<Image>()->icon;
    const std::string left = time->IsActive() ? time->GetComponent<Text>()->text() : "";
    return left.substr(0, left.find(' '));
}

TEST(FarmSetupTest, WhatTheServerHasStoredStandsOnTheFarm) {
    TestHost host({.hasSession = true});
    host.UntilScene("GameScene");
    host.Advance(900ms);
    EXPECT_TRUE(FarmSetup::instance()->GetPlacedObjects().empty()) << "it begins after a second";
    host.Advance(200ms);

    const std::vector<AssetInfo> fields = PlacedOf("fcl");
    ASSERT_EQ(fields.size(), 5U);
    EXPECT_EQ(fields[0].type, AssetType::Crop);
    EXPECT_EQ(Vec2(fields[0].xPos, fields[0].yPos), Vec2(4, 6));
    const Ref<GameObject> first = FarmSetup::instance()->GetPlacedObjectByPosId(fields[0].positionId);
    EXPECT_LT(glm::distance(first->transform.Position(), Vec3(4, 0.05F, 6)), 0.01F);
    for (const char* standsInTheScene : {"lake", "well", "sw", "spw", "wtw", "house"}) {
        EXPECT_TRUE(PlacedOf(standsInTheScene).empty()) << standsInTheScene;
    }
    EXPECT_TRUE(host.IsVisible("FarmSetup.buildingsRoot"));

    host.Advance(3s);
    EXPECT_TRUE(FarmSetup::instance()->isFarmCropsLoaded);
    const std::pair<std::string, std::string> cropsAndMarks[] = {{"DefaultCropHolder/Ripe", "harvest"},
                                                                 {"CarrotCropHolder/Ripe", "harvest"},
                                                                 {"DefaultCropHolder/Young", "1h"},
                                                                 {"DefaultCropHolder/Half", "49m"},
                                                                 {"SeedsObj", "water"}};
    for (size_t i = 0; i < fields.size(); ++i) {
        EXPECT_EQ(std::pair(CropOn(fields[i]), MarkOn(fields[i])), cropsAndMarks[i]) << i;
    }
    EXPECT_EQ(MarkOn(PlacedOf("scl").at(0)), "") << "nothing grows there";
    const Ref<GameObject> mark = first->FindDescendant("ActionImg");
    const Vec3 pixels = CameraView::Main()->WorldToScreen(mark->transform.Position());
    EXPECT_EQ(PointerOnColliders::ObjectAt(Vec2(pixels)), first) << "whoever taps a mark means what it stands for";
    EXPECT_FALSE(host.IsVisible("LoadGameData.bgImage"));
}

TEST(FarmSetupTest, ATapOnTheGrassBesideABuildingDoesNotMeanTheBuilding) {
    TestHost host({.hasSession = true});
    host.UntilScene("GameScene");
    host.Advance(4s);
    struct Case {
        std::string building;
        Vec3 on, beside;
    };
    for (const Case& known : {Case{"Houses/Feed Mill", {-3.5F, 0.7F, 0}, {-3.5F, 4, 0}},
                              {"Houses/Grazing Area", {0, 1, 2.4F}, {2.8F, 3.2F, -2.8F}},
                              {"Sheds/Goat Shed", {0, 2, 1.8F}, {-2, 6, 0}},
                              {"Producers/Super Hero Shed", {0, 1.5F, 1.8F}, {-2.4F, 4.4F, -2.4F}},
                              {"Producers/Wind Turbine", {0, 2, 0.8F}, {1.7F, 3, 0}}}) {
        const Ref<GameObject> building = World::Get().FindObject("GameScene/PlayerFarm/Buildings/" + known.building);
        const auto met = [&](Vec3 place) {
            const Vec3 pixels = CameraView::Main()->WorldToScreen(building->transform.ToWorld(place));
            return PointerOnColliders::ObjectAt(Vec2(pixels));
        };
        EXPECT_EQ(met(known.on), building) << known.building;
        EXPECT_NE(met(known.beside), building) << known.building;
    }
}

TEST(FarmSetupTest, AnObjectWhosePlaceIsTakenOrLostGoesToTheNearestFreeOne) {
    TestHost host({.hasSession = true});
    host.UntilScene("GameScene");
    host.Advance(1100ms);
    std::vector<Vec3> places{{4, 0.05F, 6}};
    for (const Vec2 stored : {Vec2(4, 6), Vec2(900, 900), Vec2(900, 900)}) {
        const AssetInfo field{.positionId = 900, .id = "scl", .xPos = stored.x, .yPos = stored.y, .angle = 90};
        const Ref<GameObject> placed = FarmSetup::instance()->PlaceAssetOnFarm(field);
        const Vec3 place = placed->transform.Position();
        EXPECT_TRUE(GameManager::instance()->gridSystem->GetCurrentGridInstanceByPosition(place)) << stored.x;
        for (const Vec3 other : places) EXPECT_GE(glm::distance(place, other), 2 - 1e-3F);
        EXPECT_NEAR(placed->transform.EulerAngles().y, 90, 0.01);
        places.push_back(place);
    }
}

TEST(FarmSetupTest, TheWayBackFromEveryOtherPlaceLeadsToTheBuiltFarm) {
    TestHost host({.hasSession = true});
    host.UntilScene("GameScene");
    const std::pair<const char*, const char*> places[] = {{"WorldMap", "MapUiController.closeBtn"},
                                                          {"Fishing2D", "LakeUi.backToFarmButton"}};
    for (const auto& [place, wayBack] : places) {
        World::Get().LoadScene(place);
        host.UntilScene(place);
        host.Advance(500ms);
        host.Tap(wayBack);
        host.UntilScene("GameScene");
        host.Advance(4500ms);
        EXPECT_EQ(PlacedOf("fcl").size(), 5U) << place;
        EXPECT_FALSE(host.IsVisible("LoadGameData.bgImage")) << place;
    }
}

TEST(FarmSetupTest, TheWayToTheFarmLeadsThroughTheLoadingPageWhereverTheGameBegan) {
    TestHost host({.hasSession = true});
    World::Get().LoadScene("WorldMap");
    host.UntilVisible("MapUiController.closeBtn");
    host.Tap("MapUiController.closeBtn");
    host.UntilScene("Loading");
    host.UntilVisible("object:10");
}

/// Sunny Acre, marked as a farm whose layout hasn't been adapted to the 3D terrain yet.
class OldLayoutTest : public testing::Test {
protected:
    OldLayoutTest() {
        std::ifstream file("localserver/data/sunny_acre.json");
        std::ostringstream text;
        text << file.rdbuf();
        std::string farm = text.str();
        const std::string setting = "\"terrain_3d_v1_positions_set\": ";
        farm.replace(farm.find(setting) + setting.size(), 1, "0");
        std::ofstream(path) << farm;
    }
    ~OldLayoutTest() override { std::filesystem::remove(path); }

    const std::string path = std::filesystem::temp_directory_path() / "harvale-old-layout.json";
};

TEST_F(OldLayoutTest, FieldsAndTreesMoveOnceAndEverythingElseStaysVisible) {
    TestHost host({.hasSession = true, .farm = path});
    host.UntilScene("GameScene");
    host.server.ForgetRequests();
    host.Advance(1100ms);
    EXPECT_EQ(PlacedOf("at").size(), 2U);
    EXPECT_EQ(PlacedOf("fcl").size(), 5U);
    EXPECT_EQ(PlacedOf("scd").size(), 1U) << "decorations show at once, not at the next visit";
    // The first free place for four cells is two cells into the first grid.
    EXPECT_EQ(Vec2(PlacedOf("at")[0].xPos, PlacedOf("at")[0].yPos), Vec2(-4, 6));
    EXPECT_EQ(Vec2(PlacedOf("at")[1].xPos, PlacedOf("at")[1].yPos), Vec2(-4, 10));

    host.Advance(500ms);
    std::string saved, marked;
    for (const auto& request : host.server.Requests()) {
        if (request.verb == "PUT" && request.path.find("v2/game/positions") != std::string::npos) saved = request.body;
        if (request.body.find("terrain_3d_v1_positions_set") != std::string::npos) marked = request.body;
    }
    EXPECT_THAT(saved, testing::HasSubstr(R"("position":"{x:-4,y:6}"})"));
    EXPECT_THAT(marked, testing::HasSubstr("value=1"));

    const std::vector<std::string> moved = Places();
    host.Advance(5s);
    EXPECT_EQ(Places(), moved) << "also once the farm has been compared with what is stored";

    host.server.ForgetRequests();
    World::Get().LoadScene("GameScene");
    host.Advance(1500ms);
    EXPECT_EQ(Vec2(PlacedOf("at")[1].xPos, PlacedOf("at")[1].yPos), Vec2(-4, 10)) << "the next visit knows of it";
    for (const auto& request : host.server.Requests()) EXPECT_NE(request.verb, "PUT") << request.path;
}

TEST_F(OldLayoutTest, AShiftThatWasNotSavedIsNotMarkedAsDone) {
    TestHost host({.hasSession = true, .farm = path});
    host.server.Fail("api/v2/game/positions", 500, 0);
    host.UntilScene("GameScene");
    host.server.ForgetRequests();
    host.Advance(2s);
    EXPECT_EQ(PlacedOf("fcl").size(), 5U);
    for (const auto& request : host.server.Requests()) {
        EXPECT_EQ(request.body.find("terrain_3d_v1_positions_set"), std::string::npos);
    }
}

}  // namespace
}  // namespace harvale
