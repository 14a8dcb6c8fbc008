#include "localserver/game/Endpoints.h"

#include <gtest/gtest.h>

#include <set>

#include "localserver/Client.h"

namespace localserver {
namespace {

/// Returns the endpoint's path, with a value for each word in braces.
std::string PathOf(const Endpoint& endpoint) {
    std::string path = endpoint.path;
    for (size_t begin = path.find('{'); begin != std::string::npos; begin = path.find('{')) {
        const size_t end = path.find('}', begin);
        const std::string name = path.substr(begin + 1, end - begin - 1);
        path.replace(begin, end + 1 - begin, name == "currency" ? "usdt" : "41");
    }
    return path;
}

/// True for endpoints that reply without the usual envelope {"success": ..., "data": ...}.
bool IsBare(const std::string& path) {
    return path.starts_with("api/v2/peatio/") || path.find("validateaddress") != std::string::npos;
}

TEST(Endpoints, AnswerEveryPlayerAndEveryRequest) {
    LocalServer server{Options::ForTests()};
    server.Start();
    std::set<std::string> rows;
    for (const Endpoint& endpoint : Endpoints()) {
        const std::string path = PathOf(endpoint);
        SCOPED_TRACE(std::string(endpoint.verb) + " " + path);
        rows.insert(std::string(endpoint.verb) + endpoint.path);
        for (const char* body :
             {"", "id=x&type=&assetId=%zz&quantity=-1&amount=1e99", "{\"id\":[{}],\"feed\":\"x\"}"}) {
            const Client player(server, server.OwnSession().token);  // a fresh session, since one of the rows ends it
            const Answer answer = player.Send(endpoint.verb, path, std::string(endpoint.verb) == "GET" ? "" : body);
            EXPECT_TRUE(answer.status == 200 || (IsBare(path) && answer.status / 100 != 5)) << answer.status;
            EXPECT_TRUE(!answer.json.IsNull() || answer.status == 204) << answer.body;
            EXPECT_TRUE(IsBare(path) || answer.IsSuccess() || !answer.Text().empty());
            EXPECT_EQ(answer.body.find("\"_"), std::string::npos) << "the server's own members stay here";
        }
    }
    EXPECT_EQ(rows.size(), Endpoints().size()) << "one stands there twice";
}

TEST(Endpoints, NeedASessionWhereTheTableSaysSo) {
    LocalServer server{Options::ForTests()};
    server.Start();
    const Client stranger(server, "not-a-token");
    for (const Endpoint& endpoint : Endpoints()) {
        SCOPED_TRACE(endpoint.path);
        const Answer answer = stranger.Send(endpoint.verb, PathOf(endpoint));
        EXPECT_EQ(answer.status == 401, endpoint.access != Access::Open);
        if (endpoint.access == Access::Player) {
            EXPECT_TRUE(answer.json.Has("isLoggedIn") && !answer.json["isLoggedIn"].Bool());
        }
    }
}

TEST(Endpoints, ListsOfTheLoadSequenceHoldTheFarm) {
    LocalServer server{Options::ForTests()};
    server.Start();
    const Client player(server, server.OwnSession().token);
    const struct {
        const char* path;
        std::vector<std::string> members;
        size_t least;
    } cases[] = {{"api/v1/game/feature_status", {"feature"}, 17},
                 {"api/v2/game/country", {"countries"}, 10},
                 {"api/v1/game/assets/list", {"assets"}, 130},
                 {"api/v1/game/store/list", {"list", "sale", "assets"}, 5},
                 {"api/v1/game/store/packages?currency=multiple", {"packages"}, 3},
                 {"api/v1/game/gc/assets", {"gcAssets"}, 10},
                 {"api/v1/game/gc/extracts", {"gcExtracts"}, 8},
                 {"api/v1/game/config?data=hvx_mining", {}, 4},
                 {"api/v1/game/player/profile", {"profile", "profiles"}, 1},
                 {"api/v1/game/player/settings", {"settings"}, 3},
                 {"api/v1/game/animal_sheds", {"animalSheds"}, 6},
                 {"api/v1/game/health_status", {"animalHealths"}, 10},
                 {"api/v1/game/feed_pauses", {"feedPauses"}, 1},
                 {"api/v1/game/sh/rooms", {"rooms"}, 1},
                 {"api/v1/game/player/asset_balances", {"balances"}, 50},
                 {"api/v1/game/positions/game_objects", {"objects"}, 30},
                 {"api/v1/game/positions", {"positions"}, 20},
                 {"api/v1/game/land_crops_status", {"landCrops"}, 5},
                 {"api/v1/game/tree_crops_status", {"treeCrops"}, 1},
                 {"api/v1/game/feed_status", {"animalFeeds"}, 1}};
    for (const auto& [path, members, least] : cases) {
        const Answer answer = player.Get(path);
        const Json* list = &answer.Data();
        for (const std::string& member : members) list = &(*list)[member];
        EXPECT_GE(list->Items().size(), least) << path;
    }
    EXPECT_EQ(player.Get("api/v1/game/farm").Data()["farm"]["name"].Text(), "Sunny Acre");
    EXPECT_GE(player.Get("api/v2/peatio/public/markets").json.Items().size(), 30U);
    EXPECT_GE(player.Get("api/v2/peatio/public/markets/tickers").json.Members().size(), 30U);
}

TEST(Endpoints, EveryAssetThatARuleNamesIsInTheCatalogue) {
    LocalServer server{Options::ForTests()};
    server.Start();
    const Client player(server, server.OwnSession().token);
    std::set<std::string> ids;
    const Answer assets = player.Get("api/v1/game/assets/list");
    for (const Json& asset : assets.Data()["assets"].Items()) ids.insert(asset["id"].Text());
    const auto check = [&](const Json& list, std::string_view member) {
        EXPECT_FALSE(list.Items().empty()) << member;
        for (const Json& row : list.Items()) EXPECT_TRUE(ids.contains(row[member].Text())) << row.Write();
    };
    const Answer launch = player.Get("api/v1/game/launch");
    for (const char* crops : {"landCrops", "treeCrops"}) {
        check(launch.Data()["cropConfigV2"][crops], "srcAsset");
        check(launch.Data()["cropConfigV2"][crops], "produceAsset");
    }
    check(launch.Data()["feedConfigNew"], "assetId");
    for (const Json& feed : launch.Data()["feedConfigNew"].Items()) check(feed["takes"]["other"], "assetId");
    check(launch.Data()["settings"]["top_assets"]["assets"], "id");
    check(player.Get("api/v1/game/positions/game_objects").Data()["objects"], "asset");
    check(player.Get("api/v2/peatio/public/markets").json, "base_unit");
    for (const Json& pack : player.Get("api/v1/game/store/packages").Data()["packages"].Items())
        check(pack["assets"], "asset");
}

TEST(Endpoints, AddressesOfTheLaunchDataLeadToThisServer) {
    LocalServer server{Options::ForTests()};
    server.Start();
    const Client player(server);
    const Answer launch = player.Get("api/v1/game/launch");
    const Json& settings = launch.Data()["settings"];
    EXPECT_EQ(settings["web_view_urls"].Members().size(), 42U);
    for (const auto& [topic, address] : settings["web_view_urls"].Members()) {
        ASSERT_TRUE(address.Text().starts_with(server.Url())) << topic;
    }
    const std::string page = settings["web_view_urls"]["terms"].Text().substr(server.Url().size());
    EXPECT_NE(player.Get(page).body.find("<h1>The terms</h1>"), std::string::npos);
    const std::string picture = settings["special_event_config"]["image_url"].Text().substr(server.Url().size());
    EXPECT_TRUE(player.Get(picture + "?tr=w-300").body.starts_with("\x89PNG"));
    EXPECT_EQ(launch.body.find("{origin}"), std::string::npos);
    EXPECT_EQ(launch.body.find("{now"), std::string::npos);
}

}  // namespace
}  // namespace localserver
