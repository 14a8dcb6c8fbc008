// Push notifications, and what the server learns of the device.

#include <gmock/gmock.h>

#include "core/ports/Notices.h"
#include "engine/host/Services.h"
#include "engine/platform/RecordingPlatform.h"
#include "engine/scene/World.h"
#include "host/TestHost.h"
#include "lobby/visits/FarmVisit.h"
#include "notify_analytics/push/NotificationSetup.h"
#include "server/Deployment.h"
#include "server/records/Farm.h"
#include "server/records/FarmDetails.h"

namespace harvale {
namespace {

using testing::HasSubstr;
using testing::Not;

RecordingPlatform& Outside() {
    return static_cast<RecordingPlatform&>(Services::Platform());
}

void TapNotice(const char* data) {
    Outside().push->onTapped.Raise({"Hello", *JsonValue::Parse(data)});
}

std::string LastBody(const TestHost& host) {
    const auto requests = host.server.Requests();
    for (auto sent = requests.rbegin(); sent != requests.rend(); ++sent) {
        if (sent->path.ends_with("update_os_device")) return sent->body;
    }
    return "";
}

TEST(Push, ATappedPageWaitsForTheFarmAndOpensOnce) {
    TestHost host{{.hasSession = true}};
    TapNotice(R"({"access":"public","action":"webview","url":"https://example.com/fair","title":"Fair"})");
    host.GoToFarm();
    host.UntilVisible("WebView.holder", 20s);
    EXPECT_EQ(host.Text("WebView.pageTitle"), "Fair");
    EXPECT_THAT(host.Outside().ToJson(), HasSubstr(R"({"to":"page","url":"https://example.com/fair)"));
    host.Tap("WebView.Close_button");
    host.Advance(10s);
    EXPECT_FALSE(host.IsVisible("WebView.holder"));
}

TEST(Push, APageOpensOnAVisitedFarm) {
    TestHost host{{.hasSession = true}};
    host.GoToFarm();
    FarmVisit::SetFarmVisitDetails(Shared<FarmDetails>::Make(FarmDetails()));
    World::Get().LoadScene("GameScene");
    host.Advance(3s);
    TapNotice(R"({"access":"public","action":"webview","url":"https://example.com/fair","title":"Fair"})");
    host.UntilText("WebView.pageTitle", "Fair");
}

TEST(Push, ActsOnlyForWhomItIsMeantAndOnWebPages) {
    TestHost host;
    host.Outside();
    TapNotice(R"({"action":"external","url":"https://example.com/"})");
    TapNotice(R"({"access":"public","action":"external","url":"file:///etc/passwd"})");
    TapNotice(R"({"access":"public","action":"popup","url":"https://example.com/"})");
    TapNotice("null");
    EXPECT_THAT(host.Outside().ToJson(), Not(HasSubstr("browser")));
    TapNotice(R"({"access":"public","action":"external","url":"https://example.com/"})");
    EXPECT_THAT(host.Outside().ToJson(), HasSubstr(R"({"to":"browser","url":"https://example.com/"})"));
}

TEST(Push, TheServerLearnsWhoseDeviceItIsAndWhatHeWants) {
    TestHost host{{.hasSession = true}};
    host.GoToFarm();
    NotificationSetup::SendTag(NotificationSetup::PRICE_ALERTS, "0");
    host.Frames(3);
    EXPECT_EQ(LastBody(host), "") << "no subscription";
    Outside().subscription = {"sub-1", true};
    EXPECT_TRUE(noticesPort.arePriceAlertsOn()) << "until he switches them off";
    host.Frames(3);
    EXPECT_EQ(LastBody(host), R"({"playerId":"sub-1","data":{"tags":{"priceAlerts":"1"}}})");
    noticesPort.switchPriceAlerts(false);
    EXPECT_FALSE(noticesPort.arePriceAlertsOn());
    host.Frames(3);
    EXPECT_EQ(LastBody(host), R"({"playerId":"sub-1","data":{"tags":{"priceAlerts":"0"}}})");
    NotificationSetup::SetExternalUserId("HV7");
    host.Frames(3);
    EXPECT_EQ(LastBody(host), R"({"playerId":"sub-1","data":{"external_user_id":"HV7"}})");
}

TEST(Push, OnlyInstallationsWithItsCredentialWriteAtTheServiceItself) {
    TestHost host{{.hasSession = true}};
    Deployment deployment = Deployment::Current();
    deployment.pushSite = host.server.Url() + "push/";
    for (const char* credential : {"", "c2VjcmV0"}) {
        deployment.pushCredential = credential;
        Deployment::Use(deployment);
        host.server.ForgetRequests();
        NotificationSetup::WriteTagAtService("priceAlerts", "1");
        const bool isSent = host.server.WaitForRequests("PUT push/*", 1, *credential ? 5000ms : 200ms);
        EXPECT_EQ(isSent, *credential != 0);
    }
    EXPECT_EQ(host.server.Requests().back().body, R"({"tags":{"priceAlerts":"1"}})");
    EXPECT_THAT(host.server.Requests().back().path, testing::EndsWith("/users/" + host.server.OwnSession().uid));
}

}  // namespace
}  // namespace harvale
