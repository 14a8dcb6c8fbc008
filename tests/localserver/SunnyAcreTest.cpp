// On Sunny Acre, the farm of a first start, there must be something to do everywhere.

#include <gtest/gtest.h>

#include <map>

#include "localserver/Play.h"

namespace localserver {
namespace {

class SunnyAcre : public Play {
protected:
    Json::List List(const std::string& path, const char* list) {
        return player->Get("api/v1/game/" + path).Data()[list].Items();
    }
    std::string Now() { return player->Get("api/v1/game/launch").Data()["timeConfig"]["currentTime"].Text(); }
};

TEST_F(SunnyAcre, HasFieldsInEveryState) {
    std::map<std::string, int> fields;
    const Json::List crops = List("land_crops_status", "landCrops");
    for (const Json& crop : crops) {
        const std::string& ripeAt = crop["completedAt"].Text();
        ++fields[ripeAt.empty() ? "dry" : ripeAt > Now() ? "growing" : "ripe"];
    }
    for (const Json& position : List("positions", "positions")) {
        const int64_t kind = position["objId"].Integer();
        const bool isSown = std::any_of(crops.begin(), crops.end(), [&](const Json& crop) {
            return crop["positionId"].Integer() == position["id"].Integer();
        });
        fields["empty"] += kind <= 4 && !isSown;
    }
    for (const char* state : {"dry", "growing", "ripe", "empty"}) EXPECT_GE(fields[state], 1) << state;
    EXPECT_EQ(List("tree_crops_status", "treeCrops").size(), 2U) << "the third tree is thirsty";
}

TEST_F(SunnyAcre, HasHungryAndWeakAnimalsAndWeeds) {
    EXPECT_EQ(List("feed_status", "animalFeeds").size(), 3U) << "the other sheds are hungry";
    int weak = 0;
    for (const Json& animal : List("health_status", "animalHealths")) weak += animal["health"].Number() < 80;
    EXPECT_EQ(weak, 2);
    EXPECT_TRUE(List("feed_pauses", "feedPauses")[0]["paused"].Bool());
    EXPECT_EQ(player->Get("api/v1/game/weed_removal").Data()["weedsPlaced"].Integer(), 5);
}

TEST_F(SunnyAcre, HasAFullTurbineAndGoodsToPlace) {
    const Json turbine = List("storage_collects", "storageCollects").back();
    EXPECT_EQ(turbine["storage"]["srcAsset"].Text(), "wtw");
    EXPECT_EQ(turbine["collectedAmount"].Number(), turbine["storage"]["capacity"].Number());
    EXPECT_GT(server.Balance("ocl"), 0);
}

TEST_F(SunnyAcre, HasEggsAndAPairThatIsFree) {
    const Json::List eggs = List("breeding", "breedings");
    ASSERT_EQ(eggs.size(), 2U);
    EXPECT_EQ(eggs[0]["daysLeft"].Integer(), 11);
    const std::string history = "breeding/" + eggs[0]["id"].Scalar() + "/feed_history";
    EXPECT_EQ(List(history, "feedings").size(), 17U);
    EXPECT_TRUE(player->Post("api/v1/game/breeding/" + eggs[1]["id"].Scalar() + "/acknowledge").IsSuccess());
    const std::string pair = R"({"maleAssetId":"chi","femaleAssetId":"hlr","type":"GEN_1_A","feed":2})";
    EXPECT_TRUE(player->Post("api/v1/game/breeding", pair).IsSuccess());
}

}  // namespace
}  // namespace localserver
