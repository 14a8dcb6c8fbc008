// Faults that testers can switch on in the server, and its streams.

#include <gtest/gtest.h>

#include <future>

#include "localserver/Client.h"

namespace localserver {
namespace {

using namespace std::chrono_literals;

constexpr const char* farmPath = "api/v1/game/farm";

class FaultyServer : public testing::Test {
protected:
    FaultyServer() : server({.hasTestDoor = true, .priceInterval = 1h}) {}
    void SetUp() override {
        server.Start();
        token = server.OwnSession().token;
    }

    LocalServer server;
    std::string token;
};

TEST_F(FaultyServer, SpoilsRepliesAsOftenAsAsked) {
    const Client player(server, token);
    const struct {
        Fault fault;
        int status;
        std::string body;
    } cases[] = {
        {{.kind = Fault::Kind::Status, .status = 503}, 503, ""},
        {{.kind = Fault::Kind::Drop}, 0, ""},
        {{.kind = Fault::Kind::Empty}, 200, ""},
        {{.kind = Fault::Kind::Body, .status = 200, .body = "{\"success\":false}"}, 200, "{\"success\":false}"}};
    for (const auto& [given, status, body] : cases) {
        Fault fault = given;
        fault.path = farmPath;
        server.AddFault(fault);
        EXPECT_TRUE(player.Get("api/v2/game/country").IsSuccess()) << "other paths stay whole";
        const Answer answer = player.Get(farmPath);
        EXPECT_EQ(answer.status, status);
        EXPECT_EQ(answer.body, body);
        EXPECT_TRUE(player.Get(farmPath).IsSuccess()) << "once was asked for";
    }
    for (const Fault::Kind kind : {Fault::Kind::Html, Fault::Kind::BrokenJson}) {
        server.AddFault({.path = "GET api/v1/game/f*m", .kind = kind, .times = 2});
        for (int i = 0; i < 2; ++i) {
            const Answer answer = player.Get(farmPath);
            EXPECT_TRUE(answer.status == 200 && answer.json.IsNull() && !answer.body.empty());
        }
    }
    EXPECT_TRUE(player.Get(farmPath).IsSuccess());
}

TEST_F(FaultyServer, HoldsARepliesUntilItIsReleased) {
    const Client player(server, token);
    server.AddFault({.path = "POST api/v1/game/add_farm_name", .kind = Fault::Kind::Hold});
    auto renaming =
        std::async(std::launch::async, [&] { return player.Post("api/v1/game/add_farm_name", "name=Held Acre"); });
    ASSERT_TRUE(server.WaitForHeld("*/add_farm_name"));
    EXPECT_EQ(player.Get(farmPath).Data()["farm"]["name"].Text(), "Held Acre")
        << "the work is done, only the reply waits";
    EXPECT_EQ(renaming.wait_for(0s), std::future_status::timeout);
    server.Release("*/add_farm_name");
    EXPECT_TRUE(renaming.get().IsSuccess());
}

TEST_F(FaultyServer, AReplyThatIsReleasedBeforeItIsReadyGoesOut) {
    const std::string signIn = "api/v2/game/auth/signin";  // takes a while: the server checks the password
    server.AddFault({.path = signIn, .kind = Fault::Kind::Hold, .times = 0});
    for (const bool isStopping : {false, true}) {
        server.ForgetRequests();
        auto asking = std::async(std::launch::async, [&] {
            return Client(server).Post(signIn, "email=rosie@sunnyacre.farm&password=sunny-acre");
        });
        ASSERT_TRUE(server.WaitForRequests(signIn));
        isStopping ? server.Stop() : server.Release("*/signin");
        EXPECT_EQ(asking.wait_for(20s), std::future_status::ready);
    }
}

TEST_F(FaultyServer, StopsWhileARequestIsHeld) {
    const Client player(server, token);
    server.AddFault({.path = farmPath, .kind = Fault::Kind::Hold});
    auto asking = std::async(std::launch::async, [&] { return player.Get(farmPath); });
    ASSERT_TRUE(server.WaitForHeld(farmPath));
    server.Stop();
    asking.get();
}

TEST_F(FaultyServer, RecordsWhatWasAsked) {
    const Client player(server, token);
    player.Post("api/v1/game/mining/accept_job?jobId=7", "a=1");
    ASSERT_TRUE(server.WaitForRequests("api/v1/game/mining/accept_job?jobId=7"));
    const RecordedRequest last = server.Requests().back();
    EXPECT_EQ(last.verb + " " + last.path, "POST api/v1/game/mining/accept_job?jobId=7");
    EXPECT_EQ(last.body, "a=1");
    const auto isToken = [&](const auto& header) {
        return header.first == "Authorization" && header.second == "Bearer " + token;
    };
    EXPECT_TRUE(std::any_of(last.headers.begin(), last.headers.end(), isToken));
}

TEST(Mails, CanBeLookedAtByWhoeverIsToldOfANewOne) {
    std::unique_ptr<LocalServer> server;
    size_t older = 0;
    server = std::make_unique<LocalServer>(Options{.onMail = [&](const Mail&) { older = server->Mails().size(); }});
    server->Start();
    for (int i = 0; i < 2; ++i) Client(*server).Post("api/v2/game/auth/signin/otp", "email=rosie@sunnyacre.farm");
    EXPECT_EQ(older, 1U);
}

TEST_F(FaultyServer, TheTestDoorDoesTheSameOverHttp) {
    const Client tester(server);
    const Client player(server, token);
    EXPECT_EQ(tester.Post("_test/faults", "{\"path\":\"api/v1/game/farm\",\"kind\":\"status\",\"status\":404}").status,
              200);
    EXPECT_EQ(player.Get(farmPath).status, 404);
    tester.Post("_test/faults", "path=api/v1/game/farm&kind=status");
    EXPECT_EQ(player.Get(farmPath).status, 500);
    EXPECT_EQ(tester.Post("_test/balance", "asset=hvx&amount=9").json["amount"].Number(), 9);
    tester.Post("_test/time", "set=2024-05-01 10:00:00");
    EXPECT_EQ(tester.Post("_test/time", "set=2024-05-01").status, 400);
    tester.Post("_test/time", "step=90");
    EXPECT_EQ(player.Get("api/v1/game/launch").Data()["timeConfig"]["currentTime"].Text(), "2024-05-01 10:01:30");
    EXPECT_EQ(tester.Get("_test/requests").json.Items().back()["path"].Text(), "api/v1/game/launch");

    LocalServer closed;
    closed.Start();
    EXPECT_EQ(Client(closed).Post("_test/balance", "asset=hvx&amount=9").status, 404);
}

TEST_F(FaultyServer, StreamsSendPricesAndBalances) {
    const std::string path = "api/v2/ranger/private?authToken=" + token + "&stream=";
    StreamReader prices(server, path + "global.tickersapp");
    StreamReader balances(server, path + "balance");
    ASSERT_TRUE(server.WaitForStreams(2));
    server.SendPrices();
    const Json tickers = prices.Next()["global.tickersapp"];
    EXPECT_EQ(tickers.Items()[0]["market"].Text(), "hvxusdt");
    EXPECT_GT(tickers.Items()[0]["last"].Number(), 0);
    server.SetBalance("water", 12.5);
    const Json balance = balances.Next()["balance"];
    EXPECT_EQ(balance["currency"].Text(), "water");
    EXPECT_EQ(balance["balance"].Number(), 12.5);
    EXPECT_THROW(StreamReader(server, "api/v2/ranger/private?stream=balance&authToken=x"), std::exception);
}

TEST_F(FaultyServer, StreamsBreakAndAreRefused) {
    const std::string path = "api/v2/ranger/private?stream=balance&authToken=" + token;
    StreamReader balances(server, path);
    ASSERT_TRUE(server.WaitForStreams(1));
    Client(server).Send("DELETE", "_test/streams");
    EXPECT_THROW(balances.Next(), std::exception);
    server.AddFault({.path = "api/v2/ranger/private", .kind = Fault::Kind::Status, .status = 503});
    EXPECT_THROW(StreamReader(server, path), std::exception);
    StreamReader again(server, path);
    EXPECT_TRUE(server.WaitForStreams(1)) << "once was asked for";
}

}  // namespace
}  // namespace localserver
