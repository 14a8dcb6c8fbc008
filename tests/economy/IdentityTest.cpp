// Who must verify his identity, and how the game finds out which country he is in.

#include <gmock/gmock.h>

#include "economy/identity/IdentityReminder.h"
#include "economy/identity/IpData.h"
#include "host/TestHost.h"

namespace harvale {
namespace {

using localserver::Fault;

TEST(Identity, OnlyARealAddressIsAskedAbout) {
    TestHost host({.hasSession = true});
    host.server.AddFault({.path = "ip", .kind = Fault::Kind::Body, .body = "<html>busy</html>"});
    host.GoToFarm();
    EXPECT_TRUE(host.server.WaitForRequests("ip"));
    host.Advance(500ms);
    const auto asksForCountry = [](const auto& request) { return request.path.starts_with("geo/"); };
    EXPECT_TRUE(std::ranges::none_of(host.server.Requests(), asksForCountry));

    IpData::instance()->GetCountry();
    for (int i = 0; i < 100 && IpData::instance()->GetCountry().empty(); ++i) host.Advance(50ms);
    EXPECT_NE(IpData::instance()->GetCountry(), "") << "it is asked for again";
}

TEST(Identity, WhoeverHasMuchMoneyIsRemindedOnce) {
    EXPECT_FALSE(IdentityReminder::IsMuch(1500, 800, 50));
    EXPECT_TRUE(IdentityReminder::IsMuch(1500.01, 0, 0));
    EXPECT_TRUE(IdentityReminder::IsMuch(0, 800.01, 0));
    EXPECT_TRUE(IdentityReminder::IsMuch(0, 0, 50.01));

    TestHost host({.hasSession = true});
    host.server.SetBalance("usdt", 5000);
    host.SetSetting("KycDisclaimer", 0);
    host.GoToFarm();
    host.Advance(85s);
    EXPECT_FALSE(host.IsVisible("PopupPanel.imageStylePopupHolder"));
    host.UntilText("PopupPanel.imageStylePopupHeader", "COMPLETE KYC TO WITHDRAW");
    EXPECT_EQ(host.Setting("KycDisclaimer"), 1);
    host.Advance(1s);
    host.Tap("PopupPanel.imageStylePopupActionButton");
    host.UntilVisible("ProfilePanelUi.kycFieldObject");
}

}  // namespace
}  // namespace harvale
