// On the real farm, the farmer can reach everything that he has to work on.

#include "engine/scene/World.h"
#include "engine/world/NavigationSurface.h"
#include "farm/avatar/Avatar.h"
#include "host/TestHost.h"

namespace harvale {
namespace {

TEST(ReachTest, AWayLeadsToEveryFieldTreeShedAndWeed) {
    TestHost host({.hasSession = true});
    host.UntilScene("GameScene");
    host.Advance(5s);
    const Vec3 start = Avatar::instance()->transform().Position();
    const float armsLength = 1.1F;
    int places = 0;
    const auto visit = [&](auto& self, const GameObject& object) -> void {
        if (!object.IsActive()) return;
        if (object.name().ends_with("PointsHolder") && object.ChildCount() > 0) {
            const Vec3 goal = object.Child(0)->transform.Position();
            WalkPath path;
            ++places;
            const std::string name = object.parent()->name();
            ASSERT_TRUE(NavigationSurface::Current()->FindPath(start, goal, path)) << name;
            const Vec3 end = path.corners[size_t(path.count) - 1];
            EXPECT_LT(glm::distance(Vec2(end.x, end.z), Vec2(goal.x, goal.z)), armsLength)
                << name << " at " << goal.x << ", " << goal.z << (path.isPartial ? " partial" : "");
        }
        for (const GameObject* child : object.children()) self(self, *child);
    };
    for (const GameObject* root : World::Get().Roots()) visit(visit, *root);
    EXPECT_GT(places, 15);
}

}  // namespace
}  // namespace harvale
