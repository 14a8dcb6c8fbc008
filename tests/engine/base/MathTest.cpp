#include "engine/base/Math.h"

#include <gtest/gtest.h>

#include "engine/base/Random.h"

namespace harvale {
namespace {

TEST(Math, StepsEndAtTheirTarget) {
    EXPECT_FLOAT_EQ(MoveTowards(1.0F, -1.0F, 0.5F), 0.5F);
    EXPECT_EQ(MoveTowards(0.9F, 1.0F, 0.5F), 1.0F);
    EXPECT_EQ(MoveTowards(Vec3(0), Vec3(0, 3, 4), 2.5F), Vec3(0, 1.5F, 2));
    EXPECT_EQ(MoveTowards(Vec3(1), Vec3(1), 0), Vec3(1));
    EXPECT_EQ(Lerp(2.0F, 4.0F, 7), 4);
    for (const auto& [time, value] : {std::pair{0.5F, 0.5F}, {1.5F, 0.5F}, {2.25F, 0.25F}, {-0.25F, 0.25F}}) {
        EXPECT_FLOAT_EQ(PingPong(time, 1), value) << time;
    }
}

TEST(Math, NearlyTheSame) {
    EXPECT_EQ(Normalized(Vec3(9e-6F, 0, 0)), Vec3(0)) << "too short to have a direction";
    EXPECT_EQ(Normalized(Vec3(0, 0, -2e-5F)), Vec3(0, 0, -1));
    EXPECT_TRUE(SamePlace({1, 2, 3}, {1, 2, 3.000001F}));
    EXPECT_FALSE(SamePlace({1, 2, 3}, {1, 2, 3.0001F}));
    EXPECT_TRUE(Approximately(1000, 1000.0005F));
    EXPECT_FALSE(Approximately(1, 1.00001F));
    EXPECT_FALSE(Approximately(0, 1e-9F));
}

TEST(Random, StaysInItsRange) {
    Random chance(7);
    int lowest = 99, highest = -99;
    for (int i = 0; i < 1000; ++i) {
        const int drawn = chance.Range(-1, 3);
        lowest = std::min(lowest, drawn);
        highest = std::max(highest, drawn);
        EXPECT_LE(glm::length(chance.PointInSphere()), 1);
    }
    EXPECT_EQ(lowest, -1);
    EXPECT_EQ(highest, 2);
    EXPECT_EQ(chance.Range(5, 5), 5);
}

}  // namespace
}  // namespace harvale
