#pragma once
/// Runs the game up to an empty farm scene, with a game server of its own. The player is signed in.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "core/Components.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "host/GameBesideServer.h"
#include "server/Components.h"
#include "session/AllAssetsData.h"
#include "session/Components.h"
#include "session/Connections.h"
#include "session/LoadGameData.h"

namespace harvale {

using localserver::Fault;

class SessionTest : public testing::Test, protected GameBesideServer {
protected:
    SessionTest() : GameBesideServer(BareGame()) {
        SceneFile::SetFolder(ScenesWithBareFarm());
        KeepSession();
        Start();
    }

    ~SessionTest() override {
        EXPECT_THAT(SceneFile::TakeProblems(), testing::IsEmpty());
        SceneFile::SetFolder("scenes");
    }

    void Advance(double seconds) {
        for (double left = seconds; left > 1e-6; left -= 1.0 / 60) program->Frame();
    }
    /// Plays until `condition` holds, and returns the game seconds that it took.
    template <class Condition>
    double Until(Condition condition, double longest = 10) {
        double taken = 0;
        for (; !condition() && taken < longest; taken += 1.0 / 60) program->Frame();
        EXPECT_LT(taken, longest) << "it never came";
        return taken;
    }

    /// Loads the loading scene, and plays its first frame.
    void EnterLoading() {
        World::Get().LoadScene("Loading");
        program->Frame();
        server.ForgetRequests();
    }
    void EnterFarm() {
        EnterLoading();
        Until([] { return World::Get().ActiveScene() == "GameScene"; });
    }
    static Ref<LoadGameData> loader() { return LoadGameData::instance(); }
    static Ref<AllAssetsData> catalogue() { return AllAssetsData::instance(); }

    /// Returns the paths of all requests since the last call, in any order. Leaves out the exchange's streams, which
    /// may open at any time.
    std::vector<std::string> TakePaths() {
        std::vector<std::string> paths;
        for (const auto& request : server.Requests()) {
            if (!request.path.starts_with("api/v2/ranger")) paths.push_back(request.path);
        }
        server.ForgetRequests();
        return paths;
    }
    /// Releases a held reply, and waits until it has arrived.
    void Release(const std::string& path) {
        server.Release(path);
        EXPECT_TRUE(Services::Http().WaitFor(std::chrono::seconds(10))) << "no reply";
    }
    /// Returns what the server replies to a GET request without a session.
    std::string Fetch(const std::string& path) {
        std::string body;
        Services::Http().Send({HttpVerb::Get, server.Url() + path}, [&](const HttpReply& reply) { body = reply.body; });
        while (body.empty() && Services::Http().WaitFor(std::chrono::seconds(10))) Services::Http().Poll();
        return body;
    }
    /// Sets a reply without the usual envelope, as the exchange sends them.
    void AnswerBare(const std::string& path, const std::string& body, int times = 0) {
        server.AddFault({.path = path, .kind = Fault::Kind::Body, .times = times, .body = body});
    }

    static GameObject& Object(const std::string& name) {
        for (const GameObject* root : World::Get().Roots()) {
            if (const Ref<GameObject> found = root->FindDescendant(name)) return *found;
        }
        throw std::runtime_error("There is no " + name);
    }
    static std::string TextOf(const std::string& name) {
        return Object(name).GetComponentInChildren<Text>(true)->text();
    }
    static bool IsShown(const std::string& name) { return Object(name).IsActive(); }

    /// Makes a folder with all scene files but an almost empty farm: the real one needs components that `session`
    /// doesn't know.
    std::string ScenesWithBareFarm() {
        const std::filesystem::path scenes = folder.path + "/scenes";
        std::filesystem::create_directories(scenes / "farm");
        for (const auto& entry : std::filesystem::directory_iterator("scenes")) {
            const std::filesystem::path name = entry.path().filename();
            if (name == "GameScene.json" || name == "farm") continue;
            std::filesystem::create_symlink(std::filesystem::absolute(entry.path()), scenes / name);
        }
        std::ofstream(scenes / "farm/TitleFarm.json") << "{}";
        std::ofstream(scenes / "GameScene.json") << R"({"name": "GameScene", "FarmInit": {}, "children": [
            {"name": "PlayerFarm", "active": false}, {"name": "CoPlayerFarm", "active": false},
            {"name": "RoseFarm", "active": false, "RoseFarmRequests": {},
             "RoseFarmData": {"roseFarmJson": "assets/configs/practiceFarm.json"}},
            {"use": "session/Funds"}, {"use": "session/FarmEntryScreen"}, {"use": "core/Fade"}]})";
        return scenes;
    }

private:
    static GameSetup BareGame() {
        GameSetup game;
        game.scenes = {"SignIn", "Loading", "GameScene"};
        game.registerComponents = [] {
            RegisterCoreComponents();
            RegisterServerComponents();
            RegisterSessionComponents();
        };
        game.prepare = [](World&) { ConnectSession(); };
        return game;
    }
};

}  // namespace harvale
