#include "core/HV_Collector.h"

#include <numeric>

#include "core/CoreTest.h"
#include "core/HV_Core.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/world/CameraView.h"
#include "engine/world/WorldDrawing.h"

namespace harvale {
namespace {

struct HV_CollectorTest : CoreTest {
    HV_Collector& collector = Make<HV_Collector>();

    std::vector<Ref<GameObject>> Items() {
        std::vector<Ref<GameObject>> items;
        for (GameObject* root : world.Roots()) {
            if (root->name() == "CollectedItem") items.push_back(root);
        }
        return items;
    }
};

testing::Matcher<Vec3> IsNear(Vec3 place) {
    return testing::Truly([place](Vec3 other) { return glm::distance(place, other) < 1e-3F; });
}

TEST_F(HV_CollectorTest, ScattersOnABall) {
    collector.height = 1;
    const std::vector<Vec3> points = collector.PointsOnSphere(5, 2);
    ASSERT_EQ(points.size(), 5);
    EXPECT_THAT(points[0], IsNear({1.2F, 0.2F, 0}));
    EXPECT_THAT(points[1], IsNear({-1.3516F, 0.6F, 1.2382F}));
}

TEST_F(HV_CollectorTest, GoodsScatterPopAndStreamToTheBarn) {
    const Vec3 shed(10, 0, 0), barn(10, 0, 60);
    collector.RequestCollectResources(shed, barn, "egg", 5, 1);
    ASSERT_EQ(Items().size(), 5);
    for (int i = 0; i < 21; ++i) Frame();
    const Ref<GameObject> first = Items()[0];
    const Vec3 scattered = shed + Vec3(1.2F, 0.2F, 0);
    EXPECT_THAT(first->transform.Position(), IsNear(scattered));
    Advance(0.4);
    EXPECT_THAT(first->transform.Position(), IsNear(scattered));
    EXPECT_EQ(first->transform.LocalScale().x, 1);
    Advance(0.5);
    EXPECT_GT(first->transform.Position().z, 5);
    Advance(5);
    EXPECT_TRUE(Items().empty());
}

TEST_F(HV_CollectorTest, GoodsAreSeenWhereTheyFlyAndGrowWhenTheyPop) {
    const auto device = GraphicsDevice::CreateHeadless(64, 64);
    const WorldDrawing drawing(*device);
    CameraView& camera = Make<CameraView>();
    camera.transform().SetPosition({2, 5, -8});
    const auto look = [&] { return WorldDrawing::PictureOf(camera, 64, 64).value().pixels; };
    const std::vector<uint8_t> empty = look();
    const auto changed = [&] {
        const std::vector<uint8_t> seen = look();
        return std::inner_product(seen.begin(), seen.end(), empty.begin(), 0, std::plus(), std::not_equal_to());
    };
    collector.RequestCollectResources(Vec3(0), Vec3(0, 0, 60), "egg", 1, 5);
    for (int i = 0; i < 20; ++i) Frame();
    const int atRest = changed();
    EXPECT_GT(atRest, 100);
    for (int i = 0; i < 9; ++i) Frame();
    EXPECT_GT(float(changed()), float(atRest) * 1.15F);
}

TEST_F(HV_CollectorTest, ItemsMayArriveWhileTheyWobble) {
    collector.RequestCollectResources(Vec3(0), Vec3(0, 0, 1), "egg", 3, 0);
    Advance(5, 0.1);
    EXPECT_TRUE(Items().empty());
}

TEST_F(HV_CollectorTest, AWobbleEndsAtTheWantedSize) {
    HV_Core& core = Make<HV_Core>();
    const Ref<GameObject> crop = GameObject::Create("Crop");
    core.Wobble(crop, 2);
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_NEAR(crop->transform.LocalScale().x, 1.84F, 0.01F);
    core.Wobble(crop, 2);
    for (int i = 0; i < 11; ++i) Frame();
    EXPECT_EQ(crop->transform.LocalScale(), Vec3(2));
}

TEST(HV_CoreNumbers, AreShort) {
    struct Case {
        float value;
        const char *trimmed, *full;
    };
    for (const Case& c : {Case{999, "999", "999"},
                          {1500, "1K", "1.5K"},
                          {2.75e6F, "2M", "2.75M"},
                          {3e9F, "3B", "3B"},
                          {12.345F, "12", "12.35"},
                          {999.999F, "999", "1000"},
                          {-1500.5F, "-1500", "-1500.5"}}) {
        EXPECT_EQ(HV_Core::ConvertToDecimals(c.value, true), c.trimmed);
        EXPECT_EQ(HV_Core::ConvertToDecimals(c.value, false), c.full);
    }
}

}  // namespace
}  // namespace harvale
