// Reminders and nudges: who gets them, when and how often.

#include "analytics/MobileAnalyticsService.h"
#include "core/HV_Timer.h"
#include "core/ports/News.h"
#include "crops_animals/crops/Crop.h"
#include "engine/base/Clock.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "farm/avatar/AvatarTask.h"
#include "farm/scene/FarmSetup.h"
#include "host/TestHost.h"
#include "lobby/news/NewsEventsPanelUi.h"
#include "notify_analytics/nudges/InAppComManager.h"
#include "notify_analytics/nudges/InAppComsHandler.h"
#include "notify_analytics/nudges/NudgeChecks.h"
#include "server/records/Account.h"
#include "server/records/Animals.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"
#include "session/PlayerActions.h"
#include "session/SessionEvents.h"

namespace harvale {
namespace {

class NudgesTest : public testing::Test {
protected:
    NudgesTest() : host({.hasSession = true}) {
        host.GoToFarm();
        host.Advance(1s);
        NewsEventsPanelUi::instance()->onNotificationArrived.Add([this] { ++notices; });
    }
    static void SetAccountAge(int minutes) {
        const DateTime now = HV_Timer::instance()->GetCurrentTime();
        LoadGameData::instance()->GetUserProfile()->created_at = now.AddMinutes(-minutes).Text(date_form::server);
    }
    /// Runs the check if it is due. Returns the number of notices that it has shown.
    int Tell(const NudgeCheck& check, bool isNewPlayer) const {
        const int before = notices;
        if (check.isDue()) check.tell(isNewPlayer);
        return notices - before;
    }
    static int Stored(const char* key) { return Services::Settings().GetInteger(key); }
    TestHost host;
    int notices = 0;  // shown so far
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
    SetTrigetToBuyMoreAssetsPopup(true);
    SetTrigetToBuyMoreAssetsPopup(false);
    EXPECT_EQ(Tell(buyMore, true), 0);
    SetAccountAge(4380);
    EXPECT_EQ(Tell(buyMore, true), 1);
    EXPECT_EQ(Tell(buyMore, true), 0);

    SetAccountAge(3 * day - 1);
    EXPECT_EQ(Tell(referral, false), 0);
    SetAccountAge(15 * day);
    for (const int expected : {1, 1, 0}) EXPECT_EQ(Tell(referral, false), expected);
}

TEST_F(NudgesTest, IdleLandMissingFeedAndMuchMoneyAreTold) {
    const NudgeCheck &grinding = checksForNewPlayers[1], &idleLand = checksForAll[1];
    EXPECT_EQ(Tell(idleLand, true), 0) << "crops grow";
    for (const Ref<GameObject>& object : std::vector(FarmSetup::instance()->GetPlacedObjects())) {
        if (object && object->GetComponent<Crop>()) GameObject::Destroy(object);
    }
    host.Frames(1);
    for (const int expected : {1, 1, 0}) EXPECT_EQ(Tell(idleLand, true), expected);
    const DateTime now = HV_Timer::instance()->GetCurrentTime();
    for (const auto& [daysAgo, expected] : {std::pair(4, 0), {5, 1}, {5, 0}}) {
        Services::Settings().SetText("GROW_CROPS_LAST_DATE", now.AddDays(-daysAgo).Text());
        EXPECT_EQ(Tell(idleLand, false), expected) << daysAgo;
    }

    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    for (const char* feed : {"cof", "caf", "frf"}) catalogue->GetAssetDetails(feed)->availableBalance = 1;
    EXPECT_EQ(Tell(grinding, true), 0);
    catalogue->GetAssetDetails("cof")->availableBalance = 0;
    catalogue->GetAssetDetails("coc")->availableBalance = 1;
    for (const int expected : {1, 1, 1, 0}) EXPECT_EQ(Tell(grinding, true), expected);

    Services::Settings().SetInteger("ENOUGH_GC_VALUE", 0);
    for (const auto& [hvx, expected] : {std::pair(24.9, 0), {25, 1}, {900, 0}}) {
        const int before = notices;
        catalogue->GetAssetDetails("hvx")->availableBalance = hvx;
        GotSomeGc();
        EXPECT_EQ(notices - before, expected) << hvx;
    }
}

TEST(Nudges, ThePlayerPreparesForSundays) {
    for (const auto& [date, thursday, saturday] :
         {std::tuple("2026-12-30 10:00:00", 0, 0), {"2026-12-31 10:00:00", 1, 0}, {"2027-01-02 10:00:00", 0, 1}}) {
        TestHost host{{.hasSession = true, .time = date}};
        host.UntilScene("GameScene");  // by this date his trial is over, and the farm tells him so
        host.UntilGone("LoadGameData.bgImage");
        EXPECT_EQ(checksForAll[2].isDue(), thursday) << date;
        EXPECT_EQ(checksForAll[3].isDue(), saturday) << date;
        for (const NudgeCheck* check : {&checksForAll[2], &checksForAll[3]}) {
            if (check->isDue()) check->tell(false);
            EXPECT_FALSE(check->isDue()) << date;
        }
        host.Advance(10s);
        EXPECT_EQ(NewsEventsPanelUi::instance()->GetFarmNotificationCount(), thursday + saturday)
            << date << ": the barn is full of feed";
    }
}

TEST_F(NudgesTest, PlacingIsExplainedOnceForEachKind) {
    const auto place = [this](const char* asset, AssetType type) {
        const int before = notices;
        PlacedAssetOnLand({.id = asset, .type = type});
        return notices - before;
    };
    EXPECT_EQ(place("bt", AssetType::Crop), 0) << "a tree before any field";
    EXPECT_EQ(place("oclt", AssetType::Crop), 0);
    EXPECT_EQ(place("fcl", AssetType::Crop), 1);
    EXPECT_EQ(place("fcl", AssetType::Crop), 0);
    EXPECT_EQ(place("bt", AssetType::Crop), 1);
    EXPECT_EQ(place("well", AssetType::storageStructure), 1);
    EXPECT_EQ(place("fend", AssetType::decor), 0);
}

TEST_F(NudgesTest, ANewPlayerWhoStandsAboutIsShownTheGuideOnce) {
    SetAccountAge(60);
    World::Get().LoadScene("GameScene");
    host.Frames(5);
    host.GoToFarm();
    host.Advance(120s);
    NewsEventsPanelUi::instance()->OpenFarmPanel();
    host.Advance(1s);
    int guides = 0;
    for (int row = 0; row < NewsEventsPanelUi::instance()->GetFarmNotificationCount(); ++row) {
        const std::string at = fmt::format("NewsEventsPanelUi.farmNotificationHolder/{}/Words/SubTxt", row);
        guides += host.Text(at).find("How To Play") != std::string::npos;
    }
    EXPECT_EQ(guides, 1);
}

TEST_F(NudgesTest, AtMostTwoNudgesReachAnIdlePlayer) {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    // Not a fresh install, in which all offers would have to wait first.
    Services::Settings().SetText("send_to_ex_hen_last_shown", "5/1/2020 10:00:00 AM");
    AllAssetsData::instance()->launchData->settings.in_app_communications_enabled = 0;
    InAppComsHandler::instance()->StopAllRoutines();
    loader->isInteracting = true;
    host.Advance(90s);
    loader->isInteracting = false;
    const int before = notices;
    loader->userInactiveStartTime = Clock::Get().UnixSeconds();
    host.Advance(9s);
    EXPECT_EQ(notices - before, 0) << "he has just touched something";
    host.Advance(60s);
    EXPECT_EQ(notices - before, 2);
    host.Advance(60s);
    EXPECT_EQ(notices - before, 2);
    onSignOut->Raise();
    host.Advance(60s);
    EXPECT_EQ(notices - before, 4) << "the next player has seen none";
}

TEST_F(NudgesTest, WhateverThePlayerAnswersTheNudgeStaysAwayForItsDays) {
    const std::string key = "critical_animal_health_last_shown";
    SettingsStore& settings = Services::Settings();
    host.Advance(65s);
    ASSERT_FALSE(settings.Has(key)) << "he has not seen it yet";
    onCloseClickedInAppComs->Raise();
    EXPECT_TRUE(settings.Has(key));
    EXPECT_FALSE(host.IsVisible("WebView.holder"));

    settings.Delete(key);
    NewsEventsPanelUi::instance()->OpenFarmPanel();
    host.Advance(1s);
    host.Tap("text:Know More");
    host.UntilVisible("WebView.holder");
    ASSERT_TRUE(settings.Has(key));

    const auto weakAnimals = std::ranges::find(
        AllNudges(), key, [](const Nudge& nudge) { return std::string(nudge.dateKey ? nudge.dateKey : ""); });
    for (const auto& [daysAgo, isDue] : {std::pair(0, false), {7, false}, {8, true}}) {
        settings.SetText(key, HV_Timer::instance()->GetCurrentTime().AddDays(-daysAgo).Text());
        EXPECT_EQ(CheckCondition(*weakAnimals), isDue) << daysAgo;
    }

    onSignOut->Raise();
    settings.Delete(key);
    onCloseClickedInAppComs->Raise();
    EXPECT_FALSE(settings.Has(key)) << "the next player has not answered it";
}

TEST(Nudges, OffersWaitEightDaysAfterAFirstStart) {
    TestHost host{{.hasSession = true}};
    host.GoToFarm();
    StartWaitingForOffers();
    for (const Nudge& nudge : AllNudges()) {
        if (nudge.dateKey && std::string_view(nudge.category).starts_with("send_to_")) {
            EXPECT_FALSE(CheckCondition(nudge)) << nudge.category;
        }
    }
    // A player who can pay for a well is offered one only while he has none. Solar panels don't count.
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
    ReportAction({PlayerAction::Watered, "water", 1});
    std::vector<AnimalHealth>& healths = *AllAssetsData::instance()->animalHealths;
    const std::vector<AnimalHealth> weak = std::exchange(healths, {{"pc", 80}});
    ReportAction({PlayerAction::Fed, "", 1});
    host.Advance(1s);
    EXPECT_EQ(NewsEventsPanelUi::instance()->GetFarmNotificationCount(), 0) << "all are well";
    healths = weak;
    ReportAction({PlayerAction::Fed, "", 1});
    ReportAction({PlayerAction::Fed, "", 1});
    host.Advance(300s);
    EXPECT_EQ(NewsEventsPanelUi::instance()->GetFarmNotificationCount(), 1);
    EXPECT_FALSE(InAppComsHandler::IsNewPlayer());
}

}  // namespace
}  // namespace harvale
