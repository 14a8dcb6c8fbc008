// Links that open the game: what each asks for, and how long it stays pending.

#include "analytics/MobileAnalyticsService.h"
#include "core/ports/Links.h"
#include "host/TestHost.h"
#include "session/SessionEvents.h"

namespace harvale {
namespace {

/// Describes the pending link: its job, its tournament, or the lake.
std::string Pending() {
    const MobileAnalyticsService& link = *MobileAnalyticsService::instance();
    std::string text = link.isDynamicLinkReceived() ? "waits" : "nothing waits";
    if (link.isJob()) text += ", job " + link.jobId();
    if (link.isOpenJobPanel()) text += " on the board";
    if (link.isTournament()) text += ", tournament " + link.tournamentId() + " of " + link.playerId();
    if (link.isFishing()) text += ", the lake";
    return text;
}

class IncomingLinksTest : public testing::Test {
protected:
    void Open(const std::string& link) {
        host.Do({{"do", "link"}, {"url", link}});
        host.Frames(1);
    }
    TestHost host{{.hasSession = true}};
};

TEST_F(IncomingLinksTest, OneLinkTakesThePlaceOfTheOther) {
    const std::string site = "https://harvale.example/?";
    const struct {
        std::string link, message, pending;
    } cases[] = {
        {site + "JobId=812_public&tournamentId=TX41_77", R"({"jobId": "812_public", "tournamentId": "TX41_77"})",
         "waits, job 812_public on the board"},
        {site + "x=1&tournamentId=TX41_77_2&fishing=1", R"({"tournamentId": "TX41_77_2", "fishing": 1})",
         "waits, tournament TX41 of 77_2"},
        {site + "tournamentId=TX41", R"({"jobId": " ", "tournamentId": "TX41"})", "waits, tournament TX41 of "},
        {site + "fishing=1#top", R"({"fishing": "1"})", "waits, the lake"},
        {"https%3A%2F%2Fharvale.example%2F%3FJobId%3D7_private", R"({"jobId": "7_private"})",
         "waits, job 7_private on the board"},

        // Invalid links: the last valid one stays pending.
        {site + "JobId=0_public&fishing=1", R"({"jobId": "0_public", "fishing": 1})",
         "waits, job 7_private on the board"},
        {site + "JobId=pub_7", R"({"jobId": "pub_7"})", "waits, job 7_private on the board"},
        {site + "fishing=2", R"({"fishing": 2})", "waits, job 7_private on the board"},
        {"straw", "straw", "waits, job 7_private on the board"},
        {"", "", "waits, job 7_private on the board"},
    };
    EXPECT_EQ(Pending(), "nothing waits");
    for (const auto& [link, message, pending] : cases) {
        Open(link);
        EXPECT_EQ(Pending(), pending) << link;
    }
    for (const auto& [link, message, pending] : cases) {
        World::Get().FindObject("/MobileAnalytics")->SendMessage("SendToEngine", message);
        EXPECT_EQ(Pending(), pending) << message;
    }
}

TEST_F(IncomingLinksTest, ALinkEndsWhenItIsServedOrThePlayerSignsOutHimself) {
    host.UntilScene("Loading");
    int received = 0;
    MobileAnalyticsService& service = *MobileAnalyticsService::instance();
    service.dynamicLinkReceivedAction.Add([&] { ++received; });
    Open("?JobId=812_public");
    EXPECT_TRUE(linksPort.hasReceivedLink());
    EXPECT_FALSE(linksPort.isGoingFishing());
    service.ResetTournamentData();
    service.JobGamePanelOpened();
    EXPECT_EQ(Pending(), "waits, job 812_public");
    service.Served();
    EXPECT_EQ(Pending(), "nothing waits");

    Open("?tournamentId=TX41_77");
    EXPECT_TRUE(linksPort.isGoingFishing());
    service.Served();
    EXPECT_EQ(Pending(), "waits, tournament TX41 of 77") << "it has come while the job was on";
    onSignOut->Raise();
    EXPECT_EQ(Pending(), "waits, tournament TX41 of 77") << "the session has expired";
    service.Forget();
    EXPECT_EQ(Pending(), "nothing waits");

    Open("?fishing=1");
    EXPECT_TRUE(linksPort.isGoingFishing());
    service.Forget();
    EXPECT_EQ(Pending(), "nothing waits, the lake") << "it is open to the next player";
    service.ResetFishingDynamicLink();
    EXPECT_EQ(Pending(), "nothing waits");
    EXPECT_EQ(received, 3);
}

}  // namespace
}  // namespace harvale
