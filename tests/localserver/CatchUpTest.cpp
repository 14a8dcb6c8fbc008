// What happens on a farm while time passes.

#include <gmock/gmock.h>

#include "localserver/Play.h"

namespace localserver {
namespace {

using namespace std::chrono_literals;

class CatchUp : public Play {
protected:
    /// Returns the list's first entry whose `member` is `text`, or null.
    Json Entry(const std::string& path, const std::string& list, const char* member, const std::string& text) {
        const Answer answer = player->Get(path);
        for (const Json& entry : (list.empty() ? answer.Data() : answer.Data()[list]).Items()) {
            if (entry[member].Scalar() == text) return entry;
        }
        return {};
    }
    double HealthOf(const std::string& animal) {
        return Entry("api/v1/game/health_status", "animalHealths", "asset", animal)["health"].Number();
    }
};

TEST_F(CatchUp, WhatHasHappenedKeepsItsDay) {
    const auto past = [&] {
        return player->Get("api/v1/game/history/job_history").Data()["history"].Items()[0]["date"].Text() +
               player->Get("api/v2/peatio/market/trades").json.Items()[0]["created_at"].Text();
    };
    const std::string before = past();
    server.AdvanceTime(48h);
    EXPECT_EQ(past(), before);
}

TEST_F(CatchUp, AnimalsWeakenWhenNobodyFeedsThem) {
    const double cow = HealthOf("pc"), hen = HealthOf("ph"), grazing = HealthOf("dor");
    EXPECT_TRUE(player->Post("api/v1/game/animal_feed", "shedId=1").IsSuccess());
    EXPECT_EQ(HealthOf("pc"), cow + 2);
    server.AdvanceTime(24h + 1min);
    EXPECT_EQ(HealthOf("pc"), cow + 2) << "yesterday's food";
    EXPECT_EQ(HealthOf("ph"), hen - 5);
    EXPECT_EQ(HealthOf("dor"), grazing) << "there is grass";
    server.AdvanceTime(3 * 24h);
    EXPECT_EQ(HealthOf("ph"), hen - 20) << "on Sunday morning, the hungry days were all weekdays";
    server.AdvanceTime(3 * 24h);
    EXPECT_EQ(HealthOf("ph"), hen - 40) << "a Sunday counts twice";

    const Json offer = Entry("api/v1/game/config/animal_health_restore", "", "asset_id", "ph");
    server.SetBalance("hvx", offer["hvx_price"].Number() * offer["count"].Number());
    EXPECT_TRUE(player->Post("api/v1/game/animal_health_restore", "asset_id=ph&quantity=4").IsSuccess());
    EXPECT_EQ(HealthOf("ph"), 100);
    EXPECT_NEAR(server.Balance("hvx"), 0, 1e-6);
}

TEST_F(CatchUp, FeedComesFromTheMillWithoutBeingAskedFor) {
    const double feed = server.Balance("cof");
    const std::string order = "cropAssetId=coc&cropAmount=20&millOwnerId=1&millLabel=mill-1";
    EXPECT_NE(player->Post("api/v1/game/crop_grinding", order).Data()["startedAt"].Text(), "");
    EXPECT_EQ(Entry("api/v1/game/feed_mills", "mills", "millLabel", "mill-1")["waitingTime"].Integer(), 20);
    const Answer second = player->Post("api/v1/game/crop_grinding", order);
    EXPECT_EQ(second.Data()["startedAt"].Text(), "") << "it waits for the first one";
    server.AdvanceTime(21min);
    player->Get("api/v1/game/player/asset_balances");
    EXPECT_EQ(server.Balance("cof"), feed + 20);
    EXPECT_EQ(player->Get("api/v1/game/grinding_status").Data()["cropGrindings"].Items().size(), 1U);
}

TEST_F(CatchUp, HiredMinersPlayAllStagesThatArePaidFor) {
    server.SetBalance("en", 10);
    const std::string start = "mine_asset_short_id=cos&hvx_amount=6&pro_mix_amount=1&time_required=8";
    EXPECT_TRUE(player->Post("api/v1/game/mine/asset", start).IsSuccess());
    EXPECT_TRUE(player->Post("api/v1/game/mine/asset", "mine_asset_short_id=ocl").IsSuccess());
    const std::string land =
        "mineId=" + Entry("api/v1/game/mining/mining_status", "", "asset_id", "ocl")["id"].Scalar() + "&stage=1";
    const double token = server.Balance("hvx"), plots = server.Balance("ocl"), seeds = server.Balance("cos");
    const std::string hire = "api/v1/game/mining/hire_miner?isPrivate=false&autoPost=true&" + land;
    EXPECT_TRUE(player->Post(hire).IsSuccess());
    EXPECT_EQ(server.Balance("hvx"), token - 12) << "three stages at 4";
    EXPECT_TRUE(player->Post("api/v1/game/mining/cancel_job?" + land).IsSuccess());
    EXPECT_EQ(server.Balance("hvx"), token);
    EXPECT_TRUE(player->Post(hire).IsSuccess());

    server.AdvanceTime(9h);
    const Json mining = Entry("api/v1/game/mining/mining_status", "", "asset_id", "ocl");
    EXPECT_EQ(mining["current_stage"].Integer(), 2);
    EXPECT_TRUE(player->Post("api/v1/game/mining/hire_miner?mineId=0&stage=1").Text().starts_with("There is no stage"));
    server.AdvanceTime(17h);
    player->Get("api/v1/game/farm");
    EXPECT_EQ(server.Balance("ocl"), plots + 1);
    EXPECT_EQ(server.Balance("cos"), seeds) << "nobody was hired for the seeds";
}

TEST_F(CatchUp, TournamentsEndAndPayTheirPrizes) {
    server.SetTime("2024-05-03 10:00:00");  // a Friday, the cup's last day
    const std::string cups = "api/v1/game/fishing/tournaments", cup = "api/v1/game/fishing/tournament/";
    EXPECT_TRUE(player->Get(cup + "join/heron41_HV12").IsSuccess());
    const Json heron = Entry(cups, "tournamentList", "key", "HERON41");
    const std::string id = heron["id"].Scalar();
    EXPECT_EQ(heron["endAt"].Text(), "2024-05-03 23:59:59") << "a game shows the last day";
    const std::string casts = "api/v1/game/leaderboard";
    EXPECT_TRUE(player->Post(casts, Enciphered("900")).IsSuccess());
    EXPECT_TRUE(player->Post(casts, Enciphered("800:" + id)).IsSuccess());
    EXPECT_TRUE(player->Post(casts, Enciphered("20:" + id)).IsSuccess()) << "the better one counts";
    const double token = server.Balance("hvx");

    server.AdvanceTime(24h);
    const Answer board = player->Get("api/v1/game/leaderboard?limit=10");
    EXPECT_EQ(server.Balance("hvx"), token + 125 + 90);  // first prizes: half of 250 and half of 180
    EXPECT_EQ(board.Data()["totalWinnings"].Number(), 215);
    EXPECT_EQ(board.Data()["bait"]["topScore"]["score"].Integer(), 900);
    EXPECT_NE(board.Data()["bait"]["leaderboard"].Items()[0]["farm_name"].Text(), "Sunny Acre") << "a new day";
    const Answer past = player->Get("api/v1/game/leaderboard-wins");
    EXPECT_EQ(past.Data()["gameHistory"]["bait"].Items()[0]["farm_name"].Text(), "Sunny Acre");

    EXPECT_TRUE(Entry(cups, "tournamentList", "id", id)["completed"].Bool());
    EXPECT_EQ(player->Get(cup + id + "?check").Text(), "This tournament is over.");
    EXPECT_EQ(player->Post(casts, Enciphered("5:" + id)).Text(), "This tournament is over.");
    const Answer leaders = player->Get(cup + id + "?leaderboard&limit=10");
    EXPECT_EQ(leaders.Data()["winners"].Items()[0]["reward"].Integer(), 90);

    EXPECT_TRUE(player->Get(cup + "join/HERON41").IsSuccess()) << "the next one, from Monday on";
    const std::string next = Entry(cups, "tournamentList", "startAt", "2024-05-06 00:00:00")["id"].Scalar();
    EXPECT_EQ(player->Get(cup + next + "?check").Text(), "This tournament hasn't begun yet.");
}

}  // namespace
}  // namespace localserver
