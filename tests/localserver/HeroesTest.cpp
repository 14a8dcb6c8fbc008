// What superheroes do for the farm.

#include <gtest/gtest.h>

#include "localserver/Play.h"

namespace localserver {
namespace {

using namespace std::chrono_literals;

class Heroes : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        server.SetTime("2124-05-03 10:00:00");  // by then, all that the new farm had under way is over
        for (const char* feed : {"caf", "frf", "cof", "water"}) server.SetBalance(feed, 5000);
        player->Post("api/v1/game/sh/remove", R"({"roomNo":1,"maleSh":"chi"})");
        player->Post("api/v1/game/sh/remove", R"({"roomNo":1,"femaleSh":"hlr"})");
    }

    void MoveIn(const std::string& bed, const std::string& hero) {
        EXPECT_TRUE(player->Post("api/v1/game/sh/add", "{\"roomNo\":1,\"" + bed + "\":\"" + hero + "\"}").IsSuccess());
    }
    void FeedHouse() { EXPECT_TRUE(player->Post("api/v1/game/animal_feed", "shedId=7").IsSuccess()); }
    /// Empties a producer, and returns what it makes in the next six hours.
    double MadeBy(const std::string& storage) {
        player->Post("api/v1/game/collect_asset", "storageId=" + storage);
        server.AdvanceTime(6h);
        for (const Json& row : player->Get("api/v1/game/storage_collects").Data()["storageCollects"].Items()) {
            if (row["storage"]["id"].Scalar() == storage) return row["collectedAmount"].Number();
        }
        return 0;
    }
};

TEST_F(Heroes, MakeProducersQuickerWhileTheyAreFed) {
    server.SetBalance("pow", 1000);
    server.SetBalance("gr", 1000);
    MoveIn("maleSh", "chi");
    EXPECT_EQ(MadeBy("5"), 150) << "nobody has fed them";
    FeedHouse();
    EXPECT_NEAR(MadeBy("5"), 6 * 60 * 25 / 52.0, 0.01) << "in 52 minutes instead of 60";
    EXPECT_EQ(MadeBy("2"), 120) << "water is somebody else's";
    player->Post("api/v1/game/player/settings", "name=sh_abilities_paused&value=1");
    EXPECT_EQ(MadeBy("5"), 150);
}

TEST_F(Heroes, BringInMoreAndFeedTheHungry) {
    const Json::List crops = player->Get("api/v1/game/land_crops_status").Data()["landCrops"].Items();
    const auto harvest = [&](size_t crop) {
        const Answer answer = player->Post("api/v1/game/land_crop_harvesting", "cropId=" + crops[crop]["id"].Scalar());
        return answer.Data()["landCrop"]["cropAmount"].Integer();
    };
    EXPECT_EQ(harvest(0), 144);
    MoveIn("femaleSh", "grn");
    FeedHouse();
    EXPECT_EQ(harvest(2), 158);

    player->Post("api/v1/game/sh/remove", R"({"roomNo":1,"femaleSh":"grn"})");
    MoveIn("femaleSh", "bls");
    server.AdvanceTime(1h);
    EXPECT_EQ(player->Get("api/v1/game/feed_status").Data()["animalFeeds"].Items().size(), 6U) << "all sheds";
    server.SetBalance("cof", 0);
    server.AdvanceTime(25h);
    EXPECT_LT(player->Get("api/v1/game/feed_status").Data()["animalFeeds"].Items().size(), 6U);
}

TEST_F(Heroes, HealAnimalsDayByDay) {
    const auto health = [&] {
        const Json::List animals = player->Get("api/v1/game/health_status").Data()["animalHealths"].Items();
        return std::find_if(animals.begin(), animals.end(),
                            [](const Json& row) { return row["asset"].Text() == "bsh"; })
            ->
            operator[]("health")
            .Number();
    };
    player->Post("api/v1/game/animal_feed", "shedId=3");
    const double before = health();
    MoveIn("femaleSh", "hlr");
    FeedHouse();
    server.AdvanceTime(24h);
    EXPECT_EQ(health(), before + 0.5);
}

}  // namespace
}  // namespace localserver
