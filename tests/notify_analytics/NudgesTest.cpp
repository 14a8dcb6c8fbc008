// Reminders and nudges: who gets them, when and how often.

#include "analytics/MobileAnalyticsService.h"
#include "core/HV_Timer.h"
#include "core/ports/News.h"
#include "engine/base/Clock.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "farm/avatar/AvatarTask.h"
#include "host/TestHost.h"
#include "lobby/news/NewsEventsPanelUi.h"
#include "notify_analytics/nudges/InAppComManager.h"
#include "notify_analytics/nudges/InAppComsHandler.h"
#include "notify_analytics/nudges/NudgeChecks.h"
#include "server/records/Account.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/Deeds.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

class NudgesTest : public testing::Test {
protected:
    NudgesTest() : host({.hasSession = true}) {
        host.GoToFarm();
        host.Advance(1s);
    }
    static void SetAccountAge(int minutes) {
        const DateTime now = HV_Timer::instance()->GetCurrentTime();
        LoadGameData::instance()->GetUserProfile()->created_at = now.AddMinutes(-minutes).Text(date_form::server);
    }
    /// What the check says of the farm as it is, once its time is over.
    static int Tell(const NudgeCheck& check, bool isNewPlayer) {
        const int before = Notices();
        if (check.isDue()) check.tell(isNewPlayer);
        return Notices() - before;
    }
    static int Notices() { return NewsEventsPanelUi::instance()->GetFarmNotificationCount(); }
    static int Stored(const char* key) { return Services::Settings().GetInteger(key); }
    TestHost host;
};

TEST_F(NudgesTest, RemindersComeAsOftenAsTheyMay) {
    constexpr int day = 24 * 60;
    const NudgeCheck &conversion = checksForNewPlayers[0], &buyMore = checksForAll[0], &referral = checksForAll[4];
    SetAccountAge(2 * day - 1);
    EXPECT_EQ(Tell(conversion, true), 0);
    SetAccountAge(2 * day);
    EXPECT_EQ(Tell(conversion, true), 1);
    EXPECT_EQ(Tell(conversion, true), 0);

    EXPECT_EQ(Tell(noActivity, true), 1);
    EXPECT_EQ(Tell(noActivity, true), 0);

    for (const int expected : {1, 1, 1, 0}) EXPECT_EQ(Tell(hungryAnimals, true), expected);

    SetAccountAge(4379);
    RememberDeed(true);
    RememberDeed(false);
    EXPECT_EQ(Tell(buyMore, true), 0);
    SetAccountAge(4380);
    EXPECT_EQ(Tell(buyMore, true), 1);
    EXPECT_EQ(Tell(buyMore, true), 0);

    SetAccountAge(3 * day - 1);
    EXPECT_EQ(Tell(referral, false), 0);
    SetAccountAge(15 * day);
    for (const int expected : {1, 1, 0}) EXPECT_EQ(Tell(referral, false), expected);
}

TEST_F(NudgesTest, PlacingIsExplainedOnceForEachKind) {
    const auto place = [](const char* asset, AssetType type) {
        const int before = Notices();
        RemindOfLocks({.id = asset, .type = type});
        return Notices() - before;
    };
    EXPECT_EQ(place("bt", AssetType::Crop), 0) << "a tree before any field";
    EXPECT_EQ(place("oclt", AssetType::Crop), 0);
    EXPECT_EQ(place("fcl", AssetType::Crop), 1);
    EXPECT_EQ(place("fcl", AssetType::Crop), 0);
    EXPECT_EQ(place("bt", AssetType::Crop), 1);
    EXPECT_EQ(place("well", AssetType::storageStructure), 1);
    EXPECT_EQ(place("fend", AssetType::decor), 0);
}

TEST_F(NudgesTest, AtMostTwoNudgesReachAnIdlePlayer) {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    Services::Settings().SetText("send_to_ex_hen_last_shown", "5/1/2020 10:00:00 AM");  // no fresh install
    AllAssetsData::instance()->launchData->settings.in_app_communications_enabled = 0;
    InAppComsHandler::instance()->StopAllRoutines();
    loader->isInteracting = true;
    host.Advance(90s);
    loader->isInteracting = false;
    const int before = Notices();
    loader->userInactiveStartTime = 0;
    host.Advance(60s);
    EXPECT_EQ(Notices() - before, 2);
    host.Advance(60s);
    EXPECT_EQ(Notices() - before, 2);
}

TEST(Nudges, OffersWaitEightDaysAfterAFirstStart) {
    TestHost host{{.hasSession = true}};
    host.GoToFarm();
    StartWaitingForOffers();
    for (const Nudge& nudge : AllNudges()) {
        if (nudge.dateKey && std::string_view(nudge.category).starts_with("send_to_")) {
            EXPECT_FALSE(CanBeShown(nudge)) << nudge.category;
        }
    }
    // The offer of a well asks for wells, not for solar panels.
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    catalogue->GetAssetDetails("hvx")->availableBalance = 5000;
    const auto well = std::ranges::find(AllNudges(), std::string_view("send_to_exchange_well_nudging"),
                                        [](const Nudge& nudge) { return std::string_view(nudge.category); });
    catalogue->GetAssetDetails("spw")->availableBalance = 1;
    catalogue->GetAssetDetails("well")->availableBalance = catalogue->GetAssetDetails("well")->lockedBalance = 0;
    EXPECT_TRUE(well->isDue());
    catalogue->GetAssetDetails("well")->lockedBalance = 1;
    EXPECT_FALSE(well->isDue());
}

TEST_F(NudgesTest, OnlyHealthIsToldWhenTheyAreOff) {
    LoadGameData::instance()->GetLaunchData()->settings.in_app_communications_enabled = 0;
    AllAssetsData::instance()->launchData->settings.in_app_communications_enabled = 0;
    World::Get().LoadScene("GameScene");
    host.Frames(5);
    host.GoToFarm();
    host.Advance(2s);
    LoadGameData::instance()->isInteracting = true;  // holds back the other nudges
    const int before = Notices();
    TellDeed({Deed::Watered, "water", 1});
    TellDeed({Deed::Fed, "", 1});
    TellDeed({Deed::Fed, "", 1});
    host.Advance(300s);
    EXPECT_EQ(Notices() - before, 1);
    EXPECT_FALSE(InAppComsHandler::IsNewPlayer());
}

}  // namespace
}  // namespace harvale
