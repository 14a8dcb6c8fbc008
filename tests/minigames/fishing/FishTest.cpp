// The fish of the lake: how many there are, and how they swim.

#include <map>
#include <set>

#include "minigames/fishing/LakeTest.h"
#include "server/records/LaunchData.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

using FishTest = LakeTest;

TEST_F(FishTest, AreAsManyAsTheServerSaysAndNeverRest) {
    host.UntilScene("GameScene");
    LoadGameData::instance()->GetLaunchData()->fishConfig_speed.push_back({99, "Unheard-of", 1, "", 3});
    EnterLake();
    std::map<int, int> counts;
    std::set<int> objects;
    for (const Ref<FishAi>& fish : Fishes()) {
        ++counts[fish->GetFishId()];
        objects.insert(fish->GetObjectInstanceId());
    }
    size_t expected = 0;
    for (const FishData& kind : LoadGameData::instance()->GetLaunchData()->fishConfig_speed) {
        EXPECT_EQ(counts[kind.id], kind.id == 99 ? 0 : kind.maxCount) << kind.name;
        expected += kind.id == 99 ? 0 : size_t(kind.maxCount);
    }
    EXPECT_EQ(objects.size(), expected);

    struct Way {
        Ref<GameObject> target;
        int changes = 0;
    };
    std::map<FishAi*, Way> ways;
    for (int i = 0; i < 60 * 10; ++i) {
        host.Advance(100ms);
        for (const Ref<FishAi>& fish : Fishes()) {
            Way& way = ways[fish.Get()];
            const Ref<GameObject> target = fish->CurrentTarget();
            if (target && target != way.target) ++way.changes;
            if (target) way.target = target;
        }
    }
    for (const auto& [fish, way] : ways) EXPECT_GE(way.changes, 3) << fish->GetFishId();
}

TEST_F(FishTest, TurnAwayFromEachOther) {
    EnterLake();
    std::vector<Ref<FishAi>> fishes = Fishes();
    for (const Ref<FishAi>& fish : fishes) fish->object().SetActive(false);
    const Ref<FishAi> left = fishes.at(0), right = fishes.at(1);
    const auto meet = [](const Ref<FishAi>& fish, float x, float direction) {
        fish->object().SetActive(true);
        fish->transform().SetPosition({x, -12, 0});
        fish->transform().SetForward({direction, 0, 0});
    };
    host.Advance(100ms);
    meet(left, 40, 1);
    meet(right, 43, -1);
    bool hasLeftTurned = false, hasRightTurned = false;
    for (int i = 0; i < 3; ++i) {
        host.Frames(1);
        hasLeftTurned = hasLeftTurned || !left->CurrentTarget();
        hasRightTurned = hasRightTurned || !right->CurrentTarget();
    }
    EXPECT_TRUE(hasLeftTurned);
    EXPECT_TRUE(hasRightTurned);
}

TEST_F(FishTest, ASecondFillingEndsTheFirst) {
    EnterLake();
    const size_t before = Fishes().size();
    const Ref<FishAiManager> manager = FishAiManager::instance();
    manager->LoadFishesData("speed");
    host.Frames(1);
    manager->LoadFishesData("speed");
    host.Frames(5);
    EXPECT_EQ(Fishes().size(), before);

    const Ref<FishAi> fish = Fishes().at(0);
    const int id = fish->GetFishId();
    manager->SetFishCaught(id, fish->GetObjectInstanceId());
    int caught = 0;
    for (const Ref<FishAi>& other : Fishes()) caught += manager->GetIsFishCaught(id, other->GetObjectInstanceId());
    EXPECT_EQ(caught, 1);
}

}  // namespace
}  // namespace harvale
