#include "engine/world/NavigationAgent.h"

#include "engine/world/NavigationSurface.h"
#include "engine/world/WorldTest.h"

namespace harvale {
namespace {

class NavigationTest : public WorldTest {
protected:
    NavigationTest() {
        MakeBox("ground", {0, -0.5F, 0}, {60, 1, 60}, "Ground");
        MakeBox("barn", {0, 1, 0}, {6, 2, 6}).object().AddComponent<NavigationObstacle>();
        Make("surface", Vec3(0)).AddComponent<NavigationSurface>();
        agent = Make("farmer", {0, 0, -10}).AddComponent<NavigationAgent>();
        Step();
    }

    /// Lets the agent walk to `target`, and returns how near it came to the middle of the barn.
    float WalkTo(Vec3 target) {
        agent->SetDestination(target);
        float nearest = 100;
        for (int i = 0; i < 1000 && agent->HasPath(); ++i) {
            Step();
            const Vec3 place = agent->transform().Position();
            nearest = std::min(nearest, std::max(std::abs(place.x), std::abs(place.z)));
        }
        EXPECT_FALSE(agent->HasPath()) << "did not arrive";
        return nearest;
    }
    float DistanceTo(Vec3 target) const { return glm::distance(agent->transform().Position(), target); }

    Ref<NavigationAgent> agent;
};

TEST_F(NavigationTest, AgentsReachTheirGoalRoundObstacles) {
    agent->stoppingDistance = 0.5F;
    EXPECT_GT(WalkTo({0, 0, 10}), 3.3F);
    EXPECT_NEAR(DistanceTo({0, 0, 10}), 0.5F, 0.05F);
    EXPECT_NEAR(agent->RemainingDistance(), 0.5F, 0.05F);

    GameObject::Destroy(world.FindObject("barn"));
    Step(10);
    EXPECT_LT(WalkTo({0, 0, -10}), 0.2F) << "the barn is gone";
    EXPECT_NEAR(agent->transform().EulerAngles().y, 180, 1);
}

TEST_F(NavigationTest, AnObstacleOnTheWayIsWalkedRoundAtOnce) {
    agent->SetDestination({-20, 0, -10});
    Step(30);
    MakeBox("shed", {-10, 1, -10}, {4, 2, 4}).object().AddComponent<NavigationObstacle>();
    float furthestAside = 0;
    for (int i = 0; i < 600 && agent->HasPath(); ++i) {
        Step();
        furthestAside = std::max(furthestAside, std::abs(agent->transform().Position().z + 10));
    }
    EXPECT_GT(furthestAside, 2.3F);
    EXPECT_LT(DistanceTo({-20, 0, -10}), 0.1F);
}

TEST_F(NavigationTest, AnAgentWaitsWhileThereIsNoGround) {
    agent->SetDestination({-20, 0, -10});
    Step(10);
    const Ref<GameObject> surface = world.FindObject("surface");
    surface->SetActive(false);
    Step();
    EXPECT_TRUE(agent->IsPathPending());
    surface->SetActive(true);
    Step(600);
    EXPECT_LT(DistanceTo({-20, 0, -10}), 0.1F);
}

TEST_F(NavigationTest, WhatCannotBeReachedIsApproached) {
    WalkTo(Vec3(0));
    EXPECT_NEAR(DistanceTo(Vec3(0)), 3.5F, 0.5F) << "stands in front of the barn";

    agent->SetDestination({0, 0, -10});
    agent->isStopped = true;
    const Vec3 place = agent->transform().Position();
    Step(10);
    EXPECT_EQ(agent->transform().Position(), place);
    EXPECT_TRUE(agent->HasPath());
    agent->SetEnabled(false);
    EXPECT_FALSE(agent->HasPath());
}

}  // namespace
}  // namespace harvale
