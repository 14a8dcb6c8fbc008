#pragma once
/// Runs the request client and the local server in one program.

#include "ServerTest.h"
#include "localserver/LocalServer.h"

namespace harvale {

using namespace std::chrono_literals;

class LocalServerTest : public ServerTest {
protected:
    LocalServerTest() {
        server.Start();
        Deployment deployment = Deployment::OnOneServer(server.Url());
        deployment.publicKey = server.PublicKey();
        deployment.encryptDecryptPassword = server.PassPhrase();
        Deployment::Use(deployment);
        SignIn();
    }
    void SignIn() { settings.SetText("token", server.OwnSession().token); }

    /// Waits for an operation that must succeed, and returns its data.
    template <class T>
    T Get(Task<ResponseOf<T>> task) {
        ResponseOf<T> reply = Wait(std::move(task));
        EXPECT_TRUE(reply.success && reply.result) << reply.statusMessage;
        return reply.result ? std::move(*reply.result) : T{};
    }
    void Do(Task<Response> task) {
        const Response reply = Wait(std::move(task));
        EXPECT_TRUE(reply.success) << reply.statusMessage;
    }

    localserver::LocalServer server{localserver::Options::ForTests()};
};

}  // namespace harvale
