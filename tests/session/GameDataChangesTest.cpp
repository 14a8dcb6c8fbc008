#include "engine/input/Input.h"
#include "server/records/Account.h"
#include "server/records/Crops.h"
#include "server/records/Farm.h"
#include "server/records/LaunchData.h"
#include "session/CraftableGoods.h"
#include "session/SessionTest.h"

namespace harvale {
namespace {

using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

using GameDataChangesTest = SessionTest;

TEST_F(GameDataChangesTest, FeaturesAreSwitchedByPlatform) {
    server.Answer("*/feature_status", R"({"feature": []})");
    server.Answer("*/feature_status", R"({"feature": [
        {"featureId": "spin_wheel", "featureName": "The wheel", "android": true},
        {"featureId": "trade", "featureName": "Trading", "webgl": true}]})",
                  0);
    EnterFarm();
    EXPECT_FALSE(loader()->IsFeatureEnabledForCurrentPlatform("trade")) << "there was an empty list";
    Until([&] { return loader()->IsFeatureEnabledForCurrentPlatform("trade"); });
    const struct {
        PlatformKind platform;
        const char* feature;
        bool isOn;
    } cases[] = {{PlatformKind::Android, "spin_wheel", true},
                 {PlatformKind::Ios, "spin_wheel", false},
                 {PlatformKind::WebGl, "spin_wheel", false},
                 {PlatformKind::WebGl, "trade", true},
                 {PlatformKind::WebGl, "unknown", false}};
    for (const auto& entry : cases) {
        StartOptions options = Services::Options();
        options.platform = entry.platform;
        Services services = Services::Replace({});
        services.options = options;
        Services::Replace(services);
        EXPECT_EQ(loader()->IsFeatureEnabledForCurrentPlatform(entry.feature), entry.isOn)
            << options.PlatformWord() << entry.feature;
    }
}

TEST_F(GameDataChangesTest, FeedingTakesMoreWithTheNetworksDifficulty) {
    EnterFarm();
    FeedConfig& cow = loader()->GetLaunchData()->feedConfigNew[0];
    cow.takes = {.sun = {{"frf", 2}}, .other = {{"cof", Decimal(0.7)}}, .hibernation_fee = 3};
    cow.netWorkDifficulty = 1.1F;
    for (int i = 0; i < 2; ++i) loader()->UpdateAnimalTakesWithDificulty(true);
    EXPECT_EQ(cow.takesWithDifficulty.sun[0].count, Decimal(2.2));
    EXPECT_EQ(cow.takesWithDifficulty.other[0].count, Decimal(0.77)) << "without the error of binary fractions";
    EXPECT_EQ(cow.takesWithDifficulty.hibernation_fee, 3);
    loader()->UpdateAnimalTakesWithDificulty(false);
    EXPECT_EQ(cow.takesWithDifficulty.sun[0].count, 2);
}

TEST_F(GameDataChangesTest, ChangesShowInTheCatalogueToo) {
    EnterFarm();
    const size_t crops = catalogue()->landCrops->size();
    ASSERT_GE(crops, 2U);
    LandCrop crop = catalogue()->landCrops->front();
    crop.wateredAt = "now";
    loader()->AddLandCrops(crop);
    EXPECT_THAT(*catalogue()->landCrops, SizeIs(crops));
    EXPECT_EQ(catalogue()->landCrops->back().wateredAt, "now");

    loader()->UpdateAssetsData("water", 5, 1);
    EXPECT_EQ(catalogue()->GetTotalBal("water"), 6);
}

TEST_F(GameDataChangesTest, APlacedObjectHasOnePositionWhoeverTellsOfIt) {
    EnterFarm();
    const std::vector<ObjPosition>& positions = *loader()->GetObjPositions();
    const size_t before = positions.size();
    catalogue()->AddNewDeployedAsset({.objectId = 4, .positionId = 999, .id = "scl", .xPos = 1, .yPos = 2});
    catalogue()->UpdateObjectPositions({.id = 999, .position = "{x:1,y:2}"});
    loader()->UpdateObjPositionsList({.id = 999, .position = "{x:3,y:4}"});
    ASSERT_THAT(positions, SizeIs(before + 1));
    EXPECT_EQ(positions.back().objId, 4);
    EXPECT_EQ(positions.back().position, "{x:3,y:4}");
    catalogue()->RemoveUnDeployedAsset({.positionId = 999, .id = "scl"});
    EXPECT_THAT(positions, SizeIs(before));

    // Positions on the practice farm have no ids: two at the same place are one.
    for (const char* place : {"{x:1,y:2}", "{x:1,y:2}", "{x:3,y:4}"})
        catalogue()->UpdateObjectPositions({.position = place});
    EXPECT_THAT(positions, SizeIs(before + 2));
}

TEST_F(GameDataChangesTest, KnowsWhetherAFingerIsDown) {
    EnterFarm();
    Input& input = Input::Get();
    input.TouchDown(1, {5, 5});
    program->Frame();
    EXPECT_TRUE(loader()->isInteracting);
    EXPECT_EQ(loader()->userInactiveStartTime, 0);
    input.TouchUp(1);
    program->Frame();
    EXPECT_FALSE(loader()->isInteracting);
    EXPECT_GT(loader()->userInactiveStartTime, 0);
    input.TouchDown(1, {5, 5});
    input.TouchDown(2, {9, 9});
    program->Frame();
    EXPECT_FALSE(loader()->isInteracting) << "two fingers change nothing";
}

TEST(CraftableGoodsTest, GoodsEndBeforeTheFirstBadOne) {
    const std::string pie = R"({"assetId": "trf", "assetName": "Pie", "iconUrl": null, "hvxBase": 3, "hvxAmount": 3.5,
                                "bonusPercentage": 10, "timeRequired": 6, "requirements": {"trf": 4, "egg": 2}})";
    const std::vector<HVXMiningGood> goods = ReadCraftableGoods("[" + pie + ", {\"assetId\": \"egg\"}, " + pie + "]");
    ASSERT_THAT(goods, SizeIs(1));
    EXPECT_THAT(goods[0].requirements,
                ElementsAre(std::pair<std::string, Decimal>("trf", 4), std::pair<std::string, Decimal>("egg", 2)));
    EXPECT_THAT(ReadCraftableGoods("[]"), IsEmpty());
    EXPECT_THAT(ReadCraftableGoods("{}"), Not(IsEmpty())) << "the goods that the game brings along";
}

}  // namespace
}  // namespace harvale
