// Two players at one server, each with a game of his own, spend a day together.

#include <gmock/gmock.h>

#include <cmath>

#include "stories/Farmer.h"
#include "stories/Neighbour.h"
#include "stories/OtherPlayer.h"

namespace harvale {
namespace {

using testing::ElementsAre;

class TwoPlayersTest : public testing::Test {
protected:
    TwoPlayersTest() {
        for (const char* tour : {"HVXMiningOnBoarding", "AssetMiningOnboarding", "PlayerFarmMillOnboarding"}) {
            host.SetSetting(tour, 1);
        }
        farmer.ComeHome();
        willowbrook = PlacesOn("WILLOW");
        hazel.SignIn("willow-brook");
        hazel.UntilHome();
        hazel.Secure();
        hazel.TapIfSeen("Lobby.farmNowButton");
    }

    /// Returns the places of all objects on a farm, as a visitor sees them. Leaves out the sheds, whose places are only
    /// stored when the owner signs in for the first time.
    std::string PlacesOn(const std::string& farm) const {
        const localserver::Client visitor = rosie.Session();
        const localserver::Answer found = visitor.Get("api/v1/game/farm/search_by_code?code=" + farm);
        const std::string id = found.Data()["farms"].Items()[0]["id"].Scalar();
        const localserver::Answer details = visitor.Get("api/v1/game/farm/" + id + "/details");
        std::string places;
        for (const localserver::Json& object : details.Data()["objPositions"].Items()) {
            const bool isShed = object["objId"].Integer() >= 14 && object["objId"].Integer() <= 18;
            if (!isShed) places += object["objId"].Scalar() + " " + object["position"].Text() + "\n";
        }
        return places;
    }
    void Buy(const Neighbour& player, const std::string& page, const std::string& offer, int count) {
        const std::string form = fmt::format("offer={}&count={}", offer, count);
        EXPECT_EQ(player.Session().Post("pages/" + page + "?webView=1", form).status, 200);
    }
    void Pass(std::chrono::seconds time) {
        rosie.Sleep(time);  // the server's time passes with that of her game
        hazel.Sleep(time);
    }
    /// Returns the player's balances on the server.
    static std::vector<double> Purse(const Neighbour& player) {
        std::vector<double> purse;
        for (const char* asset : {"usdt", "hvx", "coc", "cof", "coct", "coft", "cos", "en"})
            purse.push_back(player.Balance(asset));
        return purse;
    }
    static std::vector<double> Change(const std::vector<double>& before, const std::vector<double>& after) {
        std::vector<double> change;
        for (size_t i = 0; i < before.size(); ++i) change.push_back(std::round((after[i] - before[i]) * 100) / 100);
        return change;
    }

    TestHost host{{.hasSession = true}};
    OtherPlayer other{host.server};
    Farmer farmer{host};
    Neighbour rosie{host.server, "rosie@sunnyacre.farm", [this](const JsonValue::Object& what) {
                        return JsonValue::Parse(host.Say(JsonValue(what).ToJson())).value_or(JsonValue());
                    }};
    Neighbour hazel{host.server, "hazel@willowbrook.farm",
                    [this](const JsonValue::Object& what) { return other.Ask(what); }};
    std::string willowbrook;  // places on that farm before its owner's first sign-in
};

TEST_F(TwoPlayersTest, SpendADayTogetherAndSeeTheSame) {
    host.SetBalance("coct", 12);
    EXPECT_EQ(PlacesOn("WILLOW"), willowbrook);
    EXPECT_EQ(rosie.Visit("WILLOW"), "Willowbrook");
    EXPECT_EQ(hazel.Visit("SUNNY1"), "Sunny Acre");
    rosie.GoHome();
    hazel.GoHome();

    Buy(hazel, "funds", "coin-usdt", 100);
    Buy(hazel, "funds", "coin-hvx", 100);
    Buy(hazel, "funds", "addresses", 1);
    Buy(hazel, "exchange/cochvx", "buy-cochvx", 20);
    Buy(hazel, "exchange/enhvx", "buy-enhvx", 2);
    for (const Neighbour* player : {&rosie, &hazel}) player->ShowPapers();
    Pass(2min);
    const std::vector<double> rosieBefore = Purse(rosie), hazelBefore = Purse(hazel);

    rosie.GrindAt("Heron Lake", "Trial Corn");  // trial corn is ground without a fee
    hazel.GrindAt("Sunny Acre", "Corn");
    rosie.OfferWork();
    hazel.TakeWork();
    hazel.OfferWork();
    rosie.TakeWork();
    rosie.SendMoney(hazel.AddressFor("usdt"), 20);
    hazel.SendMoney(rosie.AddressFor("usdt"), 30);
    Pass(9h);

    // Each mining took 6 HVX, each grinding of corn 0.2, each transfer 1 USDT. Rosie also got 10 USDT from an earlier
    // deposit.
    EXPECT_THAT(Change(rosieBefore, Purse(rosie)), ElementsAre(30 - 1 - 20 + 10, -6 + 0.2, 0, 0, -10, 10, 50, -1));
    EXPECT_THAT(Change(hazelBefore, Purse(hazel)), ElementsAre(20 - 1 - 30, -6 - 0.2, -10, 10, 0, 0, 50, -1));
    EXPECT_EQ(farmer.WrongBalances(), "");
    const std::string ranks = rosie.Ranks();
    EXPECT_NE(ranks, "");
    EXPECT_EQ(hazel.Ranks(), ranks);
}

}  // namespace
}  // namespace harvale
