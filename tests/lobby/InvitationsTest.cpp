// Invitations: the ladder of rewards, the panel, and the card at the edge of the farm.

#include <gmock/gmock.h>

#include "core/HV_Timer.h"
#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "engine/host/Services.h"
#include "engine/platform/RecordingPlatform.h"
#include "engine/scene/World.h"
#include "host/TestHost.h"
#include "lobby/invitations/ReferralLadder.h"
#include "server/records/Account.h"
#include "server/records/LaunchData.h"
#include "server/records/Market.h"
#include "session/LoadGameData.h"
#include "session/OnboardingLevel.h"

namespace harvale {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

TEST(ReferralLadder, ShowsTheWayToTheNextStage) {
    const auto way = [](int friends) {
        std::vector<float> ways;
        for (const LadderStage& stage : ReferralLadder(friends, {{5, 0, 50}, {10, 0, 80}, {20, 0, 100}}))
            ways.push_back(stage.way);
        return ways;
    };
    EXPECT_THAT(way(0), ElementsAre(1, 0, 0, 0));
    EXPECT_THAT(way(4), ElementsAre(1, 0.8F, 0, 0));
    EXPECT_THAT(way(12), ElementsAre(1, 1, 1, 0.2F));
    EXPECT_THAT(way(25), ElementsAre(1, 1, 1, 1));
}

TEST(ReferralLadder, EachStageKeepsItsOwnRewards) {
    const auto stages =
        ReferralLadder(0, {{1, 5, 0, R"({"ph":1})"}, {2, 5, 10, R"({"fcl":2,"pc":1})"}, {3, 5, 20, "none"}, {3, 5, 0}});
    ASSERT_EQ(stages.size(), 4U) << "one that brings no experience is left out";
    EXPECT_EQ(stages[1].assets, (OrderedMap<int>{{"fcl", 2}, {"pc", 1}}));
    EXPECT_TRUE(stages[2].assets.empty());
    EXPECT_FALSE(stages[3].HasReward());
}

const std::string panel = "InviteEarnUi.", reminder = "text:Send Reminder";

class InviteTest : public testing::Test {
protected:
    void OpenPanel() {
        host.GoToFarm();
        host.Advance(1s);
        PanelRegistry::Open(PanelNames::INVITE);
        host.Advance(1s);
    }
    std::string Told() { return host.Outside().ToJson(); }
    TestHost host{{.platform = PlatformKind::Android, .hasSession = true}};
};

TEST_F(InviteTest, TheInvitationGoesToAnAppOrItsPageInTheStore) {
    host.GoToFarm();
    LoadGameData::instance()->GetLaunchData()->settings.referral_details.inviteUrl =
        "https://harvale.example/?{oops}&friend={0}";
    World::Get().LoadScene("GameScene");
    host.Frames(3);
    OpenPanel();
    EXPECT_EQ(host.Text(panel + "referralUrl"), "https://harvale.example/?{oops}&friend=ROSIE12");
    Told();
    host.Tap("text:Telegram");
    EXPECT_THAT(Told(), HasSubstr("app?id=org.telegram.messenger"));
    static_cast<RecordingPlatform&>(Services::Platform()).installedApps = {"org.thunderdog.challegram"};
    host.Tap("text:Telegram");
    const std::string shared = Told();
    EXPECT_THAT(shared, HasSubstr(R"("app":"org.thunderdog.challegram")"));
    EXPECT_THAT(shared,
                HasSubstr("code ROSIE12 and pay less for your packs: https://harvale.example/?{oops}&friend=ROSIE12"));
    EXPECT_THAT(shared, HasSubstr("shared img.png"));
    EXPECT_THAT(shared, HasSubstr("telegram_referral_share"));
    host.Tap(panel + "referralCopyBtn");
    EXPECT_THAT(Told(), HasSubstr("clipboard"));
}

TEST_F(InviteTest, AFriendIsRemindedOnceForTwoTaps) {
    OpenPanel();
    EXPECT_EQ(host.Text(panel + "referralsCount"), "1");
    const std::string path = "*/notify";
    host.server.Fail(path);
    host.Tap(reminder);
    host.Advance(500ms);
    host.server.ForgetRequests();
    host.server.Hold(path);
    host.Tap(reminder);
    host.UntilHeld(path);
    host.Frames(2);
    host.Tap("InviteEarnHistoryItem{1}.historyActionButton");
    host.Release(path);
    host.Advance(500ms);
    EXPECT_TRUE(host.IsVisible("text:We have reminded Bram Thistle."));
    host.Tap("InviteEarnHistoryItem{1}.historyActionButton");
    host.Advance(500ms);
    EXPECT_FALSE(host.server.WaitForRequests(path, 2, 0ms)) << "the refused one cost nothing, this one was the last";
}

TEST_F(InviteTest, CountsNothingBeforeTheServerHasAnswered) {
    host.server.Hold("api/v1/game/referral", 0);
    OpenPanel();
    EXPECT_TRUE(host.IsVisible(panel + "loadingPanel"));
    EXPECT_FALSE(host.IsVisible(panel + "earned"));
}

TEST_F(InviteTest, WithoutFriendsFromTheServerItTriesAgain) {
    host.server.Fail("api/v1/game/referral", 500, 2);
    OpenPanel();
    EXPECT_TRUE(host.IsVisible(panel + "referralUrl"));
    EXPECT_FALSE(host.IsVisible(panel + "referralsCount"));
    host.Tap(panel + "tryAgainBtn");
    host.UntilText(panel + "referralsCount", "1");
}

TEST_F(InviteTest, KnowsAtEachOpeningWhoHasJoined) {
    OpenPanel();
    EXPECT_EQ(host.Text(panel + "referralsCount"), "1");
    PanelRegistry::Close(PanelNames::INVITE);
    host.server.Answer("*/referral",
                       R"({"history": [], "ladder": [], "currentStage": 2, "rewardEarned": {"total": 17}})");
    PanelRegistry::Open(PanelNames::INVITE);
    host.UntilText(panel + "referralsCount", "2");
    EXPECT_FALSE(host.IsVisible(panel + "loadingPanel"));
}

TEST_F(InviteTest, StaysClosedWhileTheServerHasItSwitchedOff) {
    host.GoToFarm();
    for (FeatureStatusConfig& feature : *LoadGameData::instance()->GetFeatureStatus()) feature.android = false;
    PanelRegistry::OpenByCode("referral");
    host.UntilVisible("PlatformMaintenancePanel.okayButton");
    EXPECT_FALSE(PanelRegistry::IsOpen(PanelNames::INVITE));
}

TEST(TwoFriends, WhoSignsUpWithTheCodePaysLessAndRewardsTheOther) {
    TestHost host;
    const std::string ui = "SignUpForm.", pip = "pip@new.farm";
    host.SetSetting("NUXSCROLL", 1);
    host.Tap("text:Skip");
    host.Advance(500ms);
    host.Tap(ui + "goRegisterButton");
    host.Advance(1s);
    host.Type("SignUpForm.regFirstNameIF", "Pip");
    host.Type("SignUpForm.regEmailIF", pip);
    host.Type("SignUpForm.regPswdIF", "pip-hill");
    host.Tap(ui + "referralToggle");
    host.Type("SignUpForm.referralCode", "ROSIE12");
    host.Tap(ui + "iAgreeToggle");
    host.Tap(ui + "registerButton");
    host.UntilVisible(ui + "signupOtpPanel");
    host.Type("SignUpForm.signupOtpIF", host.server.LastCode(pip));
    host.Tap(ui + "signupOtpSubmit");
    host.UntilScene("GameScene");
    EXPECT_GT(LoadGameData::instance()->GetStorePacks()->front().referralDiscountPrice, 0);

    // Pip finishes the tutorial. Then Rosie, whose code he has used, sees his invitation as completed.
    for (int level = 1; level <= OnboardingLevel::complete; ++level) {
        harvale::Run(OnboardingLevel::ReportToServer(level));
        host.Frames(2);
    }
    LoadGameData::instance()->Logout();
    host.SignIn();
    host.UntilScene("GameScene");
    PanelRegistry::Open(PanelNames::INVITE);
    host.UntilText(panel + "referralsCount", "2");
    EXPECT_EQ(host.Text("InviteEarnHistoryItem{3}.statusTxt"), "Completed");
}

// --- The card at the farm's edge -------------------------------------------------------------------------------------

const std::string offer = "ReferralPopUi.";

TEST(Offer, SuitsThePlayer) {
    TestHost host{{.hasSession = true}};
    struct Case {
        const char* inviter;
        int daysOld;
        bool hasEvent;
        const char* card;
    };
    host.GoToFarm();
    for (const Case& known :
         {Case{"HV9", 7, true, "newUserDiscountHolder"}, Case{"HV9", 8, true, "specialEventPopupHolder"},
          Case{"HV9", 8, false, "referralPopupHolder"}, Case{"", 3, false, "referralPopupHolder"}}) {
        SCOPED_TRACE(known.card);
        const Shared<UserProfile> profile = LoadGameData::instance()->GetUserProfile();
        profile->referral_uid = known.inviter;
        const DateTime today = HV_Timer::instance()->GetCurrentTime().StartOfDay();
        profile->created_at = today.AddDays(-known.daysOld).Text(date_form::server);
        LoadGameData::instance()->GetLaunchData()->settings.special_event_config.enabled = known.hasEvent;
        World::Get().LoadScene("GameScene");
        host.Frames(3);
        host.GoToFarm();
        host.UntilVisible(offer + known.card);
    }
}

TEST(Offer, ComesBackAfterAPanelUntilThePlayerClosesIt) {
    TestHost host{{.hasSession = true}};
    host.GoToFarm();
    host.Advance(1s);
    const auto isThereAfterAPanel = [&] {
        PanelRegistry::Open(PanelNames::SETTINGS);
        host.Advance(1s);
        EXPECT_FALSE(host.IsVisible(offer + "holder"));
        PanelRegistry::Close(PanelNames::SETTINGS);
        host.Advance(1s);
        return host.IsVisible(offer + "holder");
    };
    EXPECT_TRUE(isThereAfterAPanel());
    host.Tap(offer + "closeBtn");
    host.UntilGone(offer + "holder");
    EXPECT_FALSE(isThereAfterAPanel());
}

}  // namespace
}  // namespace harvale
