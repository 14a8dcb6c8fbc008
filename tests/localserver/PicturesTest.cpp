// The pictures that the server names or sends.

#include <gtest/gtest.h>

#include <fstream>
#include <set>
#include <sstream>

#include "localserver/Play.h"

namespace localserver {
namespace {

std::set<std::string> ModelsOfTheGame() {
    std::stringstream text;
    text << std::ifstream("assets/models/models.json").rdbuf();
    std::set<std::string> names;
    for (const auto& [name, model] : Json::Parse(text.str()).value_or(Json()).Members()) names.insert(name);
    return names;
}

/// What stands behind each "model:" in a reply.
std::set<std::string> ModelsIn(const std::string& body) {
    constexpr std::string_view kMark = "\"model:";
    std::set<std::string> names;
    for (size_t at = body.find(kMark); at != std::string::npos; at = body.find(kMark, at)) {
        at += kMark.size();
        names.insert(body.substr(at, body.find('"', at) - at));
    }
    return names;
}

TEST_F(Play, PicturesAreModelsOfTheGame) {
    const std::set<std::string> known = ModelsOfTheGame();
    const std::pair<const char*, size_t> lists[] = {{"assets/list", 130},
                                                    {"launch", 20},
                                                    {"quests", 8},
                                                    {"store/packages", 5},
                                                    {"spin_config", 8},
                                                    {"xp/xp_stats", 6},
                                                    {"config?data=hvx_mining", 5},
                                                    {"config?data=asset_mining", 7}};
    for (const auto& [path, least] : lists) {
        const std::set<std::string> models = ModelsIn(player->Get(std::string("api/v1/game/") + path).body);
        EXPECT_GE(models.size(), least) << path;
        for (const std::string& model : models) EXPECT_TRUE(known.contains(model)) << path << ": " << model;
    }
}

}  // namespace
}  // namespace localserver
