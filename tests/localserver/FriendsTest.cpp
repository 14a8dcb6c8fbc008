// Players find, visit and invite each other.

#include <gtest/gtest.h>

#include "localserver/Play.h"

namespace localserver {
namespace {

using namespace std::chrono_literals;

TEST_F(Play, AFarmIsFoundByTheCodeThatMarkingItGives) {
    const Client pip = SignUp("pip");
    pip.Post("api/v1/game/add_farm_name", "name=Pip Hill");
    const auto code = [&] { return pip.Get("api/v1/game/farm").Data()["farm"]["code"].Text(); };
    EXPECT_EQ(code(), "") << "it has a name, but no place yet";
    EXPECT_TRUE(player->Get("api/v1/game/farm/search_by_code?code=").Data()["farms"].Items().empty());
    const auto mark = [&](const std::string& lat, const std::string& lng) {
        return pip.Post("api/v1/game/farm", "name=Pip Hill&description=d&lat=" + lat + "&lng=" + lng).IsSuccess();
    };
    for (const auto& [lat, lng] : {std::pair{"90.5", "7"}, {"50", "-181"}, {"", ""}, {"nan", "7"}, {"50x", "7"}}) {
        EXPECT_FALSE(mark(lat, lng)) << lat << " " << lng;
    }
    EXPECT_TRUE(mark("53.5", "-7.25"));
    const std::string first = code();
    EXPECT_FALSE(first.empty());
    EXPECT_TRUE(mark("-33", "151"));
    EXPECT_EQ(code(), first);
    const Json found = player->Get("api/v1/game/farm/search_by_code?code=" + first).Data()["farms"].Items()[0];
    EXPECT_EQ(found["latLng"].Text(), "-33,151");
    const Answer visit = player->Get("api/v1/game/farm/" + found["id"].Scalar() + "/details");
    EXPECT_EQ(visit.Data()["player"]["firstName"].Text(), "pip");
}

TEST_F(Play, ABrowserTellsHowWhatFriendsShareGetsIntoTheGame) {
    const auto page = [&](const std::string& address) { return player->Get(address).body; };
    EXPECT_NE(page("pages/invite?code=ROSIE12").find("Sign up with the code ROSIE12<"), std::string::npos);
    EXPECT_NE(page("?JobId=812_public&ofl=x").find(R"(Start the game with --link "?JobId=812_public")"),
              std::string::npos);
    for (const char* address : {"pages/invite?code=<b>%24(date)", "?JobId=%3Cb%3E$(date)"}) {
        EXPECT_NE(page(address).find("%3Cb%3E%24%28date%29"), std::string::npos) << page(address);
    }
}

TEST_F(Play, AnInvitedFriendBringsTheNextStageOfTheLadder) {
    server.SetTime("2124-05-01 10:00:00");
    const Client pip = SignUp("pip", "ROSIE12"), late = SignUp("ann", "rosie12");
    const auto referrals = [&] { return player->Get("api/v1/game/referral").Data(); };
    const auto status = [&](size_t friendNumber) {
        return referrals()["history"].Items()[friendNumber]["status"].Text();
    };
    EXPECT_EQ(referrals()["currentStage"].Integer(), 1);
    EXPECT_EQ(status(3), "pending");
    const std::string id = referrals()["history"].Items()[3]["id"].Scalar();
    EXPECT_TRUE(player->Get("api/v1/game/referral/" + id + "/notify").IsSuccess());
    EXPECT_EQ(server.Mails().back().to, "pip@new.farm");

    const double hens = server.Balance("ph"), coins = server.Balance("usdt");
    const auto finish = [](const Client& client) {
        client.Post("api/v1/game/player/settings", "name=onboarding_level&value=4");
        for (int i = 0; i < 2; ++i) client.Post("api/v1/game/player/settings", "name=onboarding_level&value=5");
    };
    finish(pip);
    EXPECT_EQ(status(3), "success");
    EXPECT_EQ(server.Balance("ph"), hens + 1);
    EXPECT_EQ(server.Balance("usdt"), coins + 5);
    const Json after = referrals();
    EXPECT_EQ(after["currentStage"].Integer(), 2);
    EXPECT_EQ(after["rewardEarned"]["xp"].Integer(), 130);

    server.AdvanceTime(31 * 24h);
    EXPECT_EQ(status(4), "expired");
    finish(late);
    EXPECT_EQ(referrals()["currentStage"].Integer(), 2);
    const std::string account = "email=pip@new.farm&password=hay-and-straw";
    pip.Post("api/v1/game/auth/deleteacc/otp", account + "&resend=false");
    EXPECT_TRUE(pip.Post("api/v1/game/auth/deleteacc/verify_otp",
                         account + "&otp=0&deleteAccOtp=" + server.LastCode("pip@new.farm"))
                    .IsSuccess());
    EXPECT_EQ(referrals()["currentStage"].Integer(), 2) << "what Pip has brought stays";
    finish(SignUp("zoe", "ROSIE12"));
    EXPECT_EQ(referrals()["currentStage"].Integer(), 3);
}

TEST_F(Play, DevicesAskForNotices) {
    const std::string path = "api/v1/game/update_os_device";
    player->Post(path, R"({"playerId":"d-1","data":{"external_user_id":"HV1"}})");
    player->Post(path, R"({"playerId":"d-1","data":{"tags":{"priceAlerts":"1"}}})");
    EXPECT_TRUE(player->Post(path, R"({"playerId":"d-1","data":{"tags":{"priceAlerts":"0"}}})").IsSuccess());
    const Json devices = server.PushDevices("rosie@sunnyacre.farm");
    ASSERT_EQ(devices.Items().size(), 1U);
    EXPECT_EQ(devices.Items()[0]["externalUserId"].Text(), "HV1");
    EXPECT_EQ(devices.Items()[0]["tags"]["priceAlerts"].Text(), "0");
}

}  // namespace
}  // namespace localserver
