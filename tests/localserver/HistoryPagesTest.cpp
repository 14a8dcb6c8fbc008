// The history pages that the player's profile opens.

#include <gmock/gmock.h>

#include "localserver/Play.h"

namespace localserver {
namespace {

using namespace std::chrono_literals;
using testing::HasSubstr;
using testing::Not;

TEST_F(Play, HistoriesTellWhatThisPlayerHasDone) {
    server.SetTime("2024-05-03 10:00:00");
    const Client pip = SignUp("pip");
    const auto page = [](const Client& client, const std::string& name) {
        return client.Get("pages/" + name + "History?webView=1").body;
    };
    pip.Post("pages/funds", "offer=coin-hvx&count=500");
    server.AdvanceTime(1min);
    pip.Post("pages/funds", "offer=coin-usdt&count=70");
    pip.Post("pages/exchange/egghvx", "offer=buy-egghvx&count=12");
    pip.Post("api/v1/game/leaderboard", Enciphered("900"));
    player->Post("api/v1/game/animal_feed", "shedId=1");
    EXPECT_THAT(page(pip, "rewards"), HasSubstr("Nothing yet"));
    server.AdvanceTime(24h);
    pip.Get("api/v1/game/farm");

    EXPECT_THAT(page(pip, "deposit"), HasSubstr("<p>2024-05-03 10:01:00<br>70 USDT, arrived</p>"
                                                "<p>2024-05-03 10:00:00<br>500 HVX, arrived</p>"))
        << "the newest first";
    EXPECT_THAT(page(pip, "trade"), HasSubstr("<br>Bought 12 Egg for "));
    EXPECT_THAT(page(pip, "rewards"), HasSubstr("2024-05-04 00:00:00<br>Bait fishing of the day: 125 HVX"));
    EXPECT_THAT(page(*player, "trade"), Not(HasSubstr("Bought 12 Egg")));
    EXPECT_THAT(page(*player, "withdraw"), HasSubstr(">25 USDT, arrived"));
    EXPECT_THAT(page(*player, "animalHealth"), HasSubstr("2024-05-03 10:01:00<br>P1 Cow: +2 %"));
    for (const char* name : {"deposit", "withdraw", "trade", "animalHealth", "rewards"})
        EXPECT_EQ(Client(server).Get("pages/" + std::string(name) + "History").status, 401) << name;
}

}  // namespace
}  // namespace localserver
