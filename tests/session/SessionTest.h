#pragma once
/// The running game, as far as the farm's entry, with a game server of its own. The player is signed in.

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
    /// Steps until that holds, and gives the seconds that it took.
    template <class Condition>
    double Until(Condition condition, double longest = 10) {
        double taken = 0;
        for (; !condition() && taken < longest; taken += 1.0 / 60) program->Frame();
        EXPECT_LT(taken, longest) << "it never came";
        return taken;
    }

    /// The loading scene, at its first frame.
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

    /// What the server was asked since the last call, without the API's origin and in any order of arrival. The
    /// exchange's streams, which open when they like, are left out.
    std::vector<std::string> TakePaths() {
        std::vector<std::string> paths;
        for (const auto& request : server.Requests()) {
            if (!request.path.starts_with("api/v2/ranger")) paths.push_back(request.path);
        }
        server.ForgetRequests();
        return paths;
    }
    /// Lets a held reply go, and waits until it is here.
    void Release(const std::string& path) {
        server.Release(path);
        EXPECT_TRUE(Services::Http().WaitFor(std::chrono::seconds(10))) << "no reply";
    }
    /// What the server answers to anybody.
    std::string Fetch(const std::string& path) {
        std::string body;
        Services::Http().Send({HttpVerb::Get, server.Url() + path}, [&](const HttpReply& reply) { body = reply.body; });
        while (body.empty() && Services::Http().WaitFor(std::chrono::seconds(10))) Services::Http().Poll();
        return body;
    }
    /// As the exchange does: without an envelope.
    void AnswerBare(const std::string& path, const std::string& body, int times = 0) {
        server.AddFault({.path = path, .kind = Fault::Kind::Body, .times = times, .body = body});
    }

    static GameObject& Object(const std::string& name) {
        for (const GameObject* root : World::Get().Roots()) {
            if (const Ref<GameObject> found = root->FindBelow(name)) return *found;
        }
        throw std::runtime_error("There is no " + name);
    }
    static std::string TextOf(const std::string& name) {
        return Object(name).GetComponentInChildren<Text>(true)->text();
    }
    static bool IsShown(const std::string& name) { return Object(name).IsActive(); }

    /// All scene files but for the farm itself, which features above this folder fill.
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
