#pragma once
/// Runs the request client in a world without a game, against a server with prepared replies.

#include <gtest/gtest.h>

#include <deque>
#include <mutex>

#include "core/ports/Session.h"
#include "engine/base/ProcessValue.h"
#include "engine/host/Services.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/Platform.h"
#include "engine/scene/World.h"
#include "engine/storage/SettingsStore.h"
#include "host/TemporaryFolder.h"
#include "localserver/base/Secrets.h"
#include "localserver/web/HttpServer.h"
#include "server/Deployment.h"
#include "server/HV_Requests.h"

namespace harvale {

/// A server that sends prepared replies and records the requests.
class FakeServer {
public:
    FakeServer() : server(0, {.answer = [this](const localserver::HttpRequest& request) { return Answer(request); }}) {}

    std::string Url() const { return fmt::format("http://127.0.0.1:{}/", server.port()); }

    /// Sets the reply to all requests from now on.
    void Reply(std::string body, int status = 200) {
        const std::lock_guard lock(mutex);
        replies = {{status, std::move(body)}};
    }
    /// Adds a reply for later requests: the one added before it is then sent only once.
    void ThenReply(std::string body, int status = 200) {
        const std::lock_guard lock(mutex);
        replies.push_back({status, std::move(body)});
    }
    std::vector<localserver::HttpRequest> TakeRequests() {
        const std::lock_guard lock(mutex);
        return std::exchange(requests, {});
    }

private:
    localserver::HttpReply Answer(const localserver::HttpRequest& request) {
        const std::lock_guard lock(mutex);
        requests.push_back(request);
        localserver::HttpReply reply = replies.front();
        if (replies.size() > 1) replies.pop_front();
        return reply;
    }

    std::mutex mutex;
    std::deque<localserver::HttpReply> replies{{}};
    std::vector<localserver::HttpRequest> requests;
    localserver::HttpServer server;
};

/// The server's key for encrypted reports.
inline localserver::ReportKey& TestKey() {
    static localserver::ReportKey key("");
    return key;
}

class ServerTest : public testing::Test {
protected:
    ServerTest() : servicesBefore(Services::Replace({&settings, &http, nullptr, &outside})) {
        outside.device = {"device 1", "Test device", "Test OS 1"};
        settings.SetText("token", "secret");
        ProcessValues::ResetAll();
        sessionPort.signOut = [this] {
            ++signOuts;
            settings.DeleteAll();
        };
        sessionPort.showMaintenance = [this] { ++maintenanceScreens; };
    }
    ~ServerTest() override {
        Services::Replace(servicesBefore);
        ProcessValues::ResetAll();
    }

    /// Connects to the server at `url`, with the keys for encrypted reports.
    static void TalkTo(const std::string& url) {
        Deployment deployment = Deployment::OnOneServer(url);
        deployment.publicKey = TestKey().PublicKey();
        deployment.encryptDecryptPassword = "pass phrase";
        Deployment::Use(deployment);
    }

    Ref<HV_Requests> requests() { return HV_Requests::instance(); }

    /// Waits for an operation, and returns its result.
    template <class T>
    T Wait(Task<T> task) {
        while (!task.IsDone()) {
            EXPECT_TRUE(http.WaitFor(std::chrono::seconds(20))) << "no answer";
            http.Poll();
        }
        return task.Take();
    }

    World world;
    TemporaryFolder folder;
    SettingsStore settings{folder.path, {}};
    HttpClient http;
    Platform outside;
    Services servicesBefore;
    int signOuts = 0, maintenanceScreens = 0;
};

}  // namespace harvale
