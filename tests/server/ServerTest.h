#pragma once
/// The request client in a small world of its own, and a server that answers what it is told.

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

/// Remembers what it was asked.
class StandIn {
public:
    StandIn() : server(0, {.answer = [this](const localserver::HttpRequest& request) { return Answer(request); }}) {}

    std::string Url() const { return fmt::format("http://127.0.0.1:{}/", server.port()); }

    /// What all requests from now on get.
    void Reply(std::string body, int status = 200) {
        const std::lock_guard lock(mutex);
        replies = {{status, std::move(body)}};
    }
    /// What they get after the reply before it has been given once.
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

/// The server's end of the ciphers.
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
        sessionPort.showFailure = [this](const std::string& text) { popups.push_back(text); };
    }
    ~ServerTest() override {
        Services::Replace(servicesBefore);
        ProcessValues::ResetAll();
    }

    /// Talks to a server that enciphered reports can be sent to.
    static void TalkTo(const std::string& url) {
        Deployment deployment = Deployment::OnOneServer(url);
        deployment.publicKey = TestKey().PublicKey();
        deployment.encryptDecryptPassword = "pass phrase";
        Deployment::Use(deployment);
    }

    Ref<HV_Requests> requests() { return HV_Requests::instance(); }

    /// The result of an operation, once the server has answered.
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
    std::vector<std::string> popups;
};

}  // namespace harvale
