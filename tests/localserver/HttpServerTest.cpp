// What the server bears: strangers, crowds, and a database that fails.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <future>

#include "localserver/Client.h"

namespace localserver {
namespace {

using namespace std::chrono_literals;

constexpr const char* kFarm = "api/v1/game/farm";

std::string UrlOf(const HttpServer& server) {
    return "http://127.0.0.1:" + std::to_string(server.port());
}

TEST(HttpServer, AnswersWhileHundredsOfConnectionsAreIdle) {
    LocalServer server;
    server.Start();
    const Client player(server, server.OwnSession().token);
    std::vector<std::unique_ptr<SilentConnection>> idle;
    for (int i = 0; i < 400; ++i)
        idle.push_back(std::make_unique<SilentConnection>(server.Url().substr(0, server.Url().size() - 1)));
    EXPECT_TRUE(player.Get(kFarm).IsSuccess());
    idle.front()->WaitForEnd();  // the oldest had to go
}

TEST(HttpServer, ClosesConnectionsOnWhichNothingIsAsked) {
    HttpServer server(0, {.answer = [](const HttpRequest&) { return HttpReply(); }}, {.idle = 50ms});
    SilentConnection(UrlOf(server)).WaitForEnd();
}

TEST(HttpServer, AnswersToItsOwnNamesOnly) {
    LocalServer server;
    server.Start();
    Client browser(server, server.OwnSession().token);
    for (const auto& [host, status] : {std::pair{"127.0.0.1:8080", 200},
                                       {"LocalHost", 200},
                                       {"[::1]:8080", 200},
                                       {"localhost.example:8080", 403},
                                       {"farm.example", 403}}) {
        browser.host = host;
        EXPECT_EQ(browser.Get("pages/funds").status, status) << host;
    }
}

TEST(HttpServer, RefusesLargeBodies) {
    LocalServer server;
    server.Start();
    const Client player(server, server.OwnSession().token);
    EXPECT_EQ(player.Post(kFarm, std::string(20 << 20, 'x')).status, 413);
    EXPECT_TRUE(player.Get(kFarm).IsSuccess());
}

/// The farm in a file, as players have it.
class ServerWithFile : public testing::Test {
protected:
    ~ServerWithFile() override { std::filesystem::remove_all(folder); }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("localserver-test-" + std::to_string(getpid()));
    const Options options{.databasePath = (folder / "farm.db").string()};
};

TEST_F(ServerWithFile, OutlivesAFailingDatabase) {
    LocalServer server(options);
    server.Start();
    const Client player(server, server.OwnSession().token);
    Database other(options.databasePath);
    other.RunScript("ALTER TABLE records RENAME TO lost");
    EXPECT_EQ(player.Get(kFarm).status, 500);
    other.RunScript("ALTER TABLE lost RENAME TO records");
    EXPECT_TRUE(player.Get(kFarm).IsSuccess());

    auto writing = std::make_unique<Transaction>(other);
    auto naming = std::async(std::launch::async, [&] { return player.Post("api/v1/game/add_farm_name", "name=Two"); });
    EXPECT_EQ(naming.wait_for(100ms), std::future_status::timeout);
    writing.reset();
    EXPECT_TRUE(naming.get().IsSuccess()) << "it waits for another program that writes";
}

TEST_F(ServerWithFile, StartsAgainAsTheSameServer) {
    std::string url, token, phrase;
    for (int start = 0; start < 2; ++start) {
        LocalServer server(options);
        server.Start();
        if (start == 0) url = server.Url(), token = server.OwnSession().token, phrase = server.PassPhrase();
        EXPECT_EQ(server.Url(), url) << "players' programs know pictures by their addresses";
        EXPECT_EQ(server.OwnSession().token, token);
        EXPECT_EQ(server.PassPhrase(), phrase);
        EXPECT_TRUE(Client(server, token).Get(kFarm).IsSuccess());
    }
    LocalServer one(options), two(options);
    one.Start();
    two.Start();
    EXPECT_NE(two.Url(), one.Url()) << "its port is taken";
    EXPECT_TRUE(Client(one, token).Post("api/v1/game/auth/logout").IsSuccess());
    EXPECT_NE(two.OwnSession().token, token);
}

}  // namespace
}  // namespace localserver
