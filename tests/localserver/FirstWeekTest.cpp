// The first week of a new player: even if he buys nothing, he always has something to do, and rises in level.

#include <gmock/gmock.h>

#include "localserver/Play.h"

namespace localserver {
namespace {

using namespace std::chrono_literals;

struct Habits {
    const char* name;
    std::chrono::hours betweenVisits;
    bool playsGames;  ///< four rounds a day, and a job for a neighbour until he mines a field himself
    bool pullsWeeds;
    std::vector<int> levels;    ///< expected after the first work of days 2, 4 and 7
    int fieldBegun, fieldSown;  ///< days on which he starts to mine a field, and first sows on it; 0: never
};

class FirstWeek : public Play {
protected:
    void MoveIn() {
        server.SetTime("2024-05-01 08:00:00");
        pip = std::make_unique<Client>(SignUp("pip"));
        pip->Post("api/v1/game/player/settings", "name=onboarding_level&value=5");
        for (const char* land : {"oclt", "oclt"}) fields.push_back({Place(land), land, "cost"});
    }

    // --- The farm ---

    std::string Place(const std::string& asset) {
        const Answer kinds = pip->Get("api/v1/game/positions/game_objects");
        const std::string kind = kinds.Data()["objects"].ItemWhere("asset", asset)["id"].Scalar();
        const Answer placed = pip->Post("api/v1/game/positions", "position={}&objId=" + kind);
        EXPECT_TRUE(placed.IsSuccess()) << placed.Text();
        return placed.Data()["position"]["id"].Scalar();
    }
    int Harvest() {
        const Answer crops = pip->Get("api/v1/game/land_crops_status");
        int count = 0;
        for (const Json& crop : crops.Data()["landCrops"].Items())
            count += pip->Post("api/v1/game/land_crop_harvesting", "cropId=" + crop["id"].Scalar()).IsSuccess();
        return count;
    }
    struct Field {
        std::string position, land, seeds;
    };
    bool Sow(const Field& field) {
        const Answer sown =
            pip->Post("api/v1/game/crop_seeding",
                      "seedAssetId=" + field.seeds + "&positionId=" + field.position + "&landAssetId=" + field.land);
        const std::string crop = "cropId=" + sown.Data()["landCrop"]["id"].Scalar();
        return sown.IsSuccess() && pip->Post("api/v1/game/land_watering", crop).IsSuccess();
    }
    /// Pulls the weeds, which bring corn seeds.
    void Weed() {
        std::istringstream spots(pip->Get("api/v1/game/weed_removal").Data()["weedsPlacedIds"].Text());
        for (std::string spot; std::getline(spots, spot, ',');)
            EXPECT_TRUE(pip->Post("api/v1/game/clear_weed", "weedPlacedId=" + spot).IsSuccess());
    }
    void FeedAnimals() {
        for (const std::string shed : {"1", "2", "4"}) pip->Post("api/v1/game/animal_feed", "shedId=" + shed);
        const std::string corn = std::to_string(int(BalanceOf(*pip, "coct")));
        pip->Post("api/v1/game/crop_grinding", "cropAssetId=coct&millOwnerId=5&millLabel=mill-5&cropAmount=" + corn);
    }

    // --- Games and the miner ---

    void PlayGames() {
        for (const char* score : {"90", "150"}) pip->Post("api/v1/game/leaderboard", Enciphered(score));
        pip->Post("api/v1/game/wam/leaderboard", Enciphered("200:40"));
        pip->Post("api/v1/game/sg/leaderboard", Enciphered("20:70"));
    }
    bool PlayRoundFor(const std::string& id) {
        return pip->Post("api/v1/game/mining/inprogress_job", Enciphered(id + ":success")).IsSuccess();
    }
    void WorkForNeighbour() {
        Json::List jobs = pip->Get("api/v1/game/mining/get_jobs_list").Data().Items();
        const auto pays = [](const Json& a, const Json& b) { return a["stageFee"].Number() < b["stageFee"].Number(); };
        const std::string best = (*std::max_element(jobs.begin(), jobs.end(), pays))["id"].Scalar();
        if (pip->Post("api/v1/game/mining/accept_job?jobId=" + best).IsSuccess()) PlayRoundFor(best);
    }
    /// Starts to mine a field as soon as the player can pay for it, and plays the stages. The finished field comes to
    /// the barn by itself.
    void MineField(int day) {
        if (begun == 0 && pip->Post("api/v1/game/mine/asset", "mine_asset_short_id=ocl").IsSuccess()) begun = day;
        const Json::List minings = pip->Get("api/v1/game/mining/mining_status").Data().Items();
        if (minings.empty()) return;
        const std::string id = minings[0]["id"].Scalar();
        if (pip->Post("api/v1/game/mining/start_mine?mineId=" + id).IsSuccess()) PlayRoundFor(id);
    }
    int Level() {
        return int(pip->Get("api/v1/game/xp/xp_stats").Data().ItemWhere("status", "current")["level"].Integer());
    }

    std::unique_ptr<Client> pip;
    std::vector<Field> fields;
    int begun = 0;
};

class Newcomer : public FirstWeek, public testing::WithParamInterface<Habits> {};

TEST_P(Newcomer, AlwaysFindsSomethingToHarvestAndToSow) {
    const Habits& habits = GetParam();
    MoveIn();
    std::vector<int> levels;
    int sown = 0;
    const int visits = int(7 * 24h / habits.betweenVisits);
    for (int visit = 0; visit < visits; ++visit) {
        const int day = 1 + int(visit * habits.betweenVisits / 24h);
        const bool isMorning = visit * habits.betweenVisits % 24h == 0h;
        if (visit > 0) EXPECT_GE(Harvest(), 2) << "day " << day;
        if (BalanceOf(*pip, "ocl") > 0) fields.push_back({Place("ocl"), "ocl", "cos"});
        for (const Field& field : fields) {
            const bool isSown = Sow(field);
            if (field.land == "oclt") EXPECT_TRUE(isSown) << "day " << day;
            if (field.land == "ocl" && isSown && sown == 0) sown = day;
        }
        FeedAnimals();
        if (habits.pullsWeeds) Weed();
        if (isMorning && (day == 2 || day == 4 || day == 7)) levels.push_back(Level());
        if (habits.playsGames) MineField(day);
        if (habits.playsGames && isMorning) {
            PlayGames();
            if (begun == 0) WorkForNeighbour();
        }
        server.AdvanceTime(habits.betweenVisits);
    }
    EXPECT_EQ(levels, habits.levels);
    EXPECT_EQ(begun, habits.fieldBegun);
    EXPECT_EQ(sown, habits.fieldSown);
}

TEST_F(FirstWeek, TheGiftsGoBackWhenTheGameSaysSoAndNothingElseDoes) {
    MoveIn();
    pip->Post("pages/funds?webView=1", "offer=coin-usdt&count=200");
    pip->Post("pages/store-packs/1?webView=1", "offer=pack-1&count=1");
    pip->Post("pages/store?webView=1", "offer=store-cos&count=20");
    fields.push_back({Place("ocl"), "ocl", "cos"});
    for (const Field& field : fields) EXPECT_TRUE(Sow(field)) << field.land;
    FeedAnimals();
    const auto lands = [&] {
        const Answer crops = pip->Get("api/v1/game/land_crops_status"), places = pip->Get("api/v1/game/positions");
        std::string all = std::to_string(places.Data()["positions"].Items().size()) + ":";
        for (const Json& crop : crops.Data()["landCrops"].Items()) all += " " + crop["landAsset"].Text();
        return all;
    };
    const auto own = [&] {
        return std::vector{BalanceOf(*pip, "egg"), BalanceOf(*pip, "hvx"), BalanceOf(*pip, "cos")};
    };
    const std::vector<double> before = own();
    EXPECT_GT(before[0], 0);

    server.AdvanceTime(7 * 24h - 1h);
    EXPECT_EQ(lands(), "3: oclt oclt ocl");
    EXPECT_EQ(BalanceOf(*pip, "cowt"), 1);
    EXPECT_TRUE(pip->Get("api/v1/game/config/animal_health_restore").Data().Items().empty())
        << "nobody pays for the health of an animal that leaves";
    server.AdvanceTime(2h);
    EXPECT_EQ(lands(), "1: ocl");
    for (const char* gift : {"oclt", "cowt", "goatt", "hent", "cost", "coct", "coft", "frft", "watert"})
        EXPECT_EQ(BalanceOf(*pip, gift), 0) << gift;
    EXPECT_EQ(own(), before);
}

INSTANTIATE_TEST_SUITE_P(FirstWeek, Newcomer,
                         testing::Values(Habits{"Eager", 12h, true, true, {2, 4, 5}, 3, 5},
                                         Habits{"Steady", 24h, true, true, {2, 3, 4}, 4, 7},
                                         Habits{"Quiet", 12h, false, true, {2, 3, 4}, 0, 0},
                                         Habits{"Untidy", 12h, true, false, {2, 4, 5}, 3, 5}),
                         [](const auto& test) { return test.param.name; });

}  // namespace
}  // namespace localserver
