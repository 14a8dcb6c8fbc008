// Every way back to the sign-in page: which messages show, what the empty form does, and which link stays pending.

#include "analytics/MobileAnalyticsService.h"
#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/constants/PanelNames.h"
#include "engine/scene/World.h"
#include "host/TestHost.h"
#include "minigames/fishing/LakeRound.h"
#include "minigames/fishing/LakeUi.h"
#include "server/HV_Requests.h"
#include "server/records/Farm.h"

namespace harvale {
namespace {

void OpenAccount(TestHost& host) {
    PanelRegistry::Open(PanelNames::PROFILE);
    host.Advance(500ms);
    host.Tap("text:Account");
    host.Frames(2);
}

void SignOutBySettings(TestHost& host) {
    PanelRegistry::Open(PanelNames::SETTINGS);
    host.Advance(1s);
    host.Tap("GameSettingsUi.logoutInitiatorButton");
}

void SignOutByProfile(TestHost& host) {
    OpenAccount(host);
    host.Tap("ProfilePanelUi.logoutInitiatorButton");
}

void SignOutOfAnEndedSession(TestHost& host) {
    host.server.Fail("*/logout", 401);
    SignOutBySettings(host);
}

void LetTheSessionExpire(TestHost& host) {
    host.server.Fail("*/game/farm", 401);
    Run(HV_Requests::instance()->GetFarm());
}

void SignOutWhileAnotherRequestIsRefused(TestHost& host) {
    host.server.Hold("*/logout");
    SignOutBySettings(host);
    host.UntilHeld("*/logout");
    LetTheSessionExpire(host);
    while (host.Setting("token").AsText() != "") host.Frames(1);
    host.Release("*/logout");
}

void LetTheSessionExpireInAPausedRound(TestHost& host) {
    World::Get().LoadScene("Fishing2D");
    host.UntilVisible("LakeUi.fishingLobbyPanel");
    host.Advance(1s);
    LakeUi::instance()->StartBaitFishingTournament();
    host.UntilVisible("LakeUi.pauseFishingGameButton", 20s);
    LakeRound::instance()->PauseFishingGame();
    LetTheSessionExpire(host);
}

void DeleteTheAccount(TestHost& host) {
    const std::string next = "AccountRemoval.passwordVerifyOrRequestOtpButton";
    host.server.SetTwoFactor(false);
    OpenAccount(host);
    host.UntilText("ProfilePanelUi.authText", "Disabled");
    for (const char* button : {"text:Delete", "text:Continue"}) {
        host.Tap(button);
        host.Advance(500ms);
    }
    host.Type("AccountRemoval.passwordInput", "sunny-acre");
    host.Tap(next);
    host.UntilText(next + "/Face", "Request OTP");
    host.Tap(next);
    host.UntilVisible("AccountRemoval.otpInput");
    host.Type("AccountRemoval.otpInput", host.server.LastCode("rosie@sunnyacre.farm"));
    host.Tap("AccountRemoval.accountRemovalConfirmationRemoveButton");
}

void DeleteTheAccountUnheard(TestHost& host) {
    host.server.DropReply("*/deleteacc/verify_otp");
    DeleteTheAccount(host);
}

struct WayOut {
    const char* name;
    void (*leave)(TestHost& host);
    const char* said;
    bool doesJobWait;
};

class WaysOutTest : public testing::TestWithParam<WayOut> {};

TEST_P(WaysOutTest, LeadToAPageThatKnowsNobody) {
    const auto& [name, leave, said, doesJobWait] = GetParam();
    TestHost host{{.hasSession = true}};
    host.GoToFarm();
    host.Advance(2s);
    MobileAnalyticsService& links = *MobileAnalyticsService::instance();
    links.dynamicLinkReceivedAction.RemoveAll();  // else the game would follow the link at once
    links.OnDeepLinkActivated("?JobId=57_private");

    std::string saidOnTheWay;
    const auto goOn = [&] {
        if (PopupPanel::IsToastShown()) saidOnTheWay = host.Toast();
        host.Frames(1);
    };
    leave(host);
    while (host.Setting("token").AsText() != "") goOn();
    harvale::Run(HV_Requests::instance()->GetFarm());  // a late request, already without a session
    for (int frame = 0; frame < 600 && host.Scene() != "SignIn"; ++frame) goOn();
    EXPECT_EQ(saidOnTheWay, "");
    host.UntilScene("SignIn");
    host.UntilVisible("SignInForm.loginButton");
    host.Advance(1s);
    EXPECT_EQ(host.IsVisible("PopupPanel.popupMessage") ? host.Text("PopupPanel.popupMessage") : "", said);
    EXPECT_EQ(links.isJob(), doesJobWait);

    host.Tap("SignInForm.loginButton");
    host.UntilText("PopupPanel.popupMessage", "Fill all the fields!");
}

constexpr const char* expired = "Your session is expired. Please login again.";
INSTANTIATE_TEST_SUITE_P(
    All, WaysOutTest,
    testing::Values(WayOut{"Settings", SignOutBySettings, "", false}, WayOut{"Profile", SignOutByProfile, "", false},
                    WayOut{"SettingsWhileRefused", SignOutWhileAnotherRequestIsRefused, "", false},
                    WayOut{"SettingsTooLate", SignOutOfAnEndedSession, "", false},
                    WayOut{"Expired", LetTheSessionExpire, expired, true},
                    WayOut{"ExpiredInAPausedRound", LetTheSessionExpireInAPausedRound, expired, true},
                    WayOut{"AccountDeleted", DeleteTheAccount, "", true},
                    WayOut{"AccountDeletedUnheard", DeleteTheAccountUnheard, "", true}),
    [](const auto& way) { return std::string(way.param.name); });

}  // namespace
}  // namespace harvale
