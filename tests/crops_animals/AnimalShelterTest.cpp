// Sheds get hungry, and the farmer feeds them.

#include "crops_animals/sheds/AnimalShelter.h"

#include <gmock/gmock.h>

#include "core/HV_Timer.h"
#include "core/ports/ShownFarm.h"
#include "core/ports/SuperheroHouse.h"
#include "core/ports/Tutorial.h"
#include "crops_animals/CropsTest.h"
#include "crops_animals/sheds/ShedMood.h"
#include "crops_animals/weeds/Weed.h"
#include "server/records/Animals.h"
#include "server/records/Farm.h"
#include "server/records/LaunchData.h"
#include "session/PlayerActions.h"

namespace harvale {
namespace {

using Status = AnimalShelter::FeedStatus;
constexpr int cows = 1, hens = 2, pigs = 6;

class AnimalShelterTest : public CropsTest {
protected:
    static Ref<AnimalShelter> Shed(int id) {
        for (const Ref<AnimalShelter>& shed : World::Get().FindAll<AnimalShelter>()) {
            if (shed->shelterId == id) return shed;
        }
        return {};
    }
    void UntilFed(const Ref<AnimalShelter>& shed) {
        for (int i = 0; i < 200 && shed->GetFeedStatus() == Status::FEEDING; ++i) host.Advance(100ms);
    }
    /// Feeds a shed. The farmer finishes his chore at once.
    static void Feed(const Ref<AnimalShelter>& shed) {
        shed->FeedAll();
        std::vector<ActionModule>& chores = AvatarTask::instance()->tasks;
        ASSERT_EQ(chores.size(), 1u);
        const std::function<void()> done = chores.front().action;
        chores.clear();
        done();
    }
    void ExpectRightBalances(const std::string& when) {
        for (const char* asset : {"cof", "caf", "frf", "water"}) {
            EXPECT_EQ(AllAssetsData::instance()->GetAvailableBal(asset), host.server.Balance(asset)) << when << asset;
        }
    }
};

TEST_F(AnimalShelterTest, TheFarmerFeedsAHungryShed) {
    int kindsFed = 0;
    onPlayerAction->Add(
        [&](const CompletedAction& action) { kindsFed += action.what == PlayerAction::Fed ? int(action.count) : 0; });
    const Ref<AnimalShelter> shed = Shed(cows);
    ASSERT_EQ(shed->GetFeedStatus(), Status::HUNGRY);
    EXPECT_NE(shed->Info().positionId, 0) << "the server knows its place";
    Tap(shed->GetComponent<DragRotHandler>());
    host.Advance(1s);
    EXPECT_EQ(host.Text("ShedFeedingUI.status"), "Cows are hungry!");
    host.Tap("text:Feed All");
    EXPECT_EQ(shed->GetFeedStatus(), Status::FEEDING);
    EXPECT_FALSE(GetRequiredFeed(cows).empty());
    UntilFed(shed);
    EXPECT_EQ(shed->GetFeedStatus(), Status::FED);
    EXPECT_EQ(kindsFed, shed->Needs().kinds);
    EXPECT_EQ(CountRequests("POST", "animal_feed"), 1);
    host.Advance(10s);
    EXPECT_FALSE(shed->isActivated) << "the milk has flown to the barn";
    ExpectRightBalances("fed: ");

    // A day later the cows are hungry again.
    Frame(25 * 3600);
    host.Advance(1s);
    EXPECT_EQ(shed->GetFeedStatus(), Status::HUNGRY);
}

TEST_F(AnimalShelterTest, BarnAndShedsAgreeWhenADayIsOver) {
    const auto pass = [&](std::chrono::seconds time) {
        Frame(double(time.count()));
        host.Advance(5s);
    };
    Feed(Shed(cows));
    pass(5s);
    constexpr int horses = 3, heroes = 7;
    const std::pair<int, std::chrono::hours> meals[] = {{hens, 18h}, {horses, 2h}, {heroes, 2h}, {cows, 2h}};
    for (const auto& [next, later] : meals) {
        SCOPED_TRACE(next);
        pass(later - 60s);
        EXPECT_EQ(Shed(next)->GetFeedStatus(), Status::FED);
        pass(60s);
        EXPECT_EQ(Shed(next)->GetFeedStatus(), Status::HUNGRY);
        for (const auto& [id, at] : meals) {
            EXPECT_EQ(Shed(id)->GetFeedStatus() == Status::HUNGRY, MinutesToNextFeeding(id) <= 0) << id;
        }
    }
}

TEST_F(AnimalShelterTest, EachShedIsHungryADayAfterItsOwnMeal) {
    for (const char* feed : {"cof", "caf", "frf", "water"}) host.SetBalance(feed, 500);
    Feed(Shed(cows));
    host.Advance(20s);
    Feed(Shed(pigs));
    host.Advance(2s);
    Frame(24 * 3600 - 22);
    host.Advance(5s);
    EXPECT_EQ(Shed(cows)->GetFeedStatus(), Status::HUNGRY);
    EXPECT_EQ(Shed(pigs)->GetFeedStatus(), Status::FED);
    host.Advance(20s);
    EXPECT_EQ(Shed(pigs)->GetFeedStatus(), Status::HUNGRY);
}

TEST_F(AnimalShelterTest, OneQuestionAMinuteServesAllSheds) {
    const std::string yesterday = HV_Timer::instance()->GetCurrentTime().AddHours(-25).Text();
    std::string feedings;
    for (const int shed : {1, 2, 3, 6}) {
        AllAssetsData::instance()->AddAnimalFeedData({.createdAt = yesterday, .shed = shed});
        feedings += fmt::format(R"({}{{"shed":{},"createdAt":"{}"}})", feedings.empty() ? "" : ",", shed, yesterday);
    }
    host.server.Answer("GET */feed_status", R"({"animalFeeds":[)" + feedings + "]}", 0);
    host.server.ForgetRequests();
    host.Advance(10min);
    EXPECT_GE(CountRequests("GET", "feed_status"), 9);
    EXPECT_LE(CountRequests("GET", "feed_status"), 11);
}

TEST_F(AnimalShelterTest, AnEmptyShedGetsHungryWithItsFirstAnimal) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const std::vector<AssetInfo> kinds = catalogue->GetAssetsDataInShed(cows);
    for (const AssetInfo& cow : kinds) catalogue->updateAssetBalance(cow.id, 0, 0);
    EXPECT_EQ(Shed(cows)->GetFeedStatus(), Status::FED);
    EXPECT_NE(AnimalShelter::FindHungry(), Shed(cows));
    catalogue->updateAssetBalance(kinds[0].id, 1, 0);
    EXPECT_EQ(Shed(cows)->GetFeedStatus(), Status::HUNGRY);
}

TEST_F(AnimalShelterTest, TheServerKnowsItsPlaceByItsName) {
    const Ref<AnimalShelter> shed = Shed(cows);
    AssetInfo& info = shed->GetComponent<PlacedAsset>()->info;
    const int place = info.positionId;
    const auto find = [&](const std::string& name) {
        for (AssetObject& kind : *AllAssetsData::instance()->assetObjects) {
            if (kind.id == info.objectId) std::tie(kind.name, kind.asset) = std::tuple(name, "0");
        }
        info.positionId = 0;
        shed->GetComponent<ObjectSaving>()->FindStoredPlace();
        return info.positionId;
    };
    EXPECT_EQ(find("CowShed"), place);
    EXPECT_EQ(find("Cowboys"), 0) << "nothing to store for a kind that the server lacks";
    EXPECT_EQ(info.objectId, 0);
}

TEST_F(AnimalShelterTest, WhateverBecomesOfTheAnswerNothingIsLost) {
    const struct {
        const char* what;
        std::function<void(const char*)> goWrong;
        Status after;
    } rows[] = {
        {"refused", [&](const char* path) { host.server.Refuse(path, "They sleep."); }, Status::FEED_FAILED},
        {"not done", [&](const char* path) { host.server.Drop(path); }, Status::FEED_FAILED},
        {"done, but lost", [&](const char* path) { host.server.DropReply(path); }, Status::FED},
    };
    const Ref<AnimalShelter> shed = Shed(cows);
    for (const auto& row : rows) {
        row.goWrong("*/animal_feed");
        Feed(shed);
        UntilFed(shed);
        EXPECT_EQ(shed->GetFeedStatus(), row.after) << row.what;
        ExpectRightBalances(row.what);
    }
}

TEST_F(AnimalShelterTest, AnAnswerAfterThePlayerHasLeftTheFarmStillCounts) {
    host.server.Hold("*/animal_feed");
    Feed(Shed(cows));
    host.UntilHeld("*/animal_feed");
    host.server.Hold("*/clear_weed");
    World::Get().FindAll<Weed>().front()->StartRemovingWeed();
    std::exchange(AvatarTask::instance()->tasks, {}).front().action();
    host.UntilHeld("*/clear_weed");
    World::Get().LoadScene("Fishing2D");
    host.Frames(3);
    host.Release("*/animal_feed");
    host.Release("*/clear_weed");
    host.Frames(3);
    EXPECT_EQ(host.Scene(), "Fishing2D");
    EXPECT_TRUE(AllAssetsData::instance()->GetAnimalFeedData(cows));
}

TEST_F(AnimalShelterTest, TheSecondShedSeesOnlyWhatTheFirstLeaves) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    Shed(cows)->FeedAll();
    const double water = GetRequiredFeed(cows)[1].second.ToDouble();
    EXPECT_DOUBLE_EQ(SpendableAmount("water"), catalogue->GetAvailableBal("water") - water);
    Shed(pigs)->FeedAll();
    EXPECT_EQ(AvatarTask::instance()->tasks.size(), 2u);
    EXPECT_EQ(CountRequests("POST", "animal_feed"), 0);
    for (int i = 0; i < 300 && Shed(pigs)->GetFeedStatus() != Status::FED; ++i) host.Advance(100ms);
    EXPECT_EQ(CountRequests("POST", "animal_feed"), 2);
}

TEST_F(AnimalShelterTest, ItsNeedsFollowItsAnimals) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    LaunchData& rules = *catalogue->launchData;
    rules.timeConfig.todayName = "Monday";
    rules.feedConfigNew = {{.assetId = "PH",
                            .takesWithDifficulty = {.sun = {{"frf", 3}}, .other = {{"cof", 2}, {"water", 1}}},
                            .gives = {{"egg", 4}}},
                           {.assetId = "rr",
                            .takesWithDifficulty = {.sun = {{"frf", 1}}, .other = {{"cof", 1}}},
                            .gives = {{"egg", 1}, {"ftr", 1}}}};
    for (const AssetInfo& animal : catalogue->GetAssetsDataInShed(hens)) catalogue->updateAssetBalance(animal.id, 0, 0);
    const auto needs = [] {
        std::string text;
        for (const auto& [feed, amount] : GetRequiredFeed(hens)) text += feed + " " + NumberText(amount) + ", ";
        return text;
    };
    EXPECT_EQ(needs(), "") << "nobody is there";
    catalogue->updateAssetBalance("ph", 2.9, 1.5);
    EXPECT_EQ(needs(), "cof 6, water 3, ") << "half animals don't eat, those that are for sale do";
    catalogue->updateAssetBalance("rr", 1, 0);
    catalogue->updateAssetBalance("md", 5, 0);
    EXPECT_EQ(needs(), "cof 7, water 3, ") << "nobody knows what ducks eat";
    rules.timeConfig.todayName = "SunDay";
    EXPECT_EQ(needs(), "frf 10, ");
    shownFarm = FarmType::ROSE_FARM;
    tutorialPort.isTutorialRunning = [] { return true; };
    EXPECT_EQ(needs(), "cof 7, water 3, ") << "in the tutorial every day is the same";
    shownFarm = FarmType::PLAYER_FARM;
    tutorialPort.isTutorialRunning = [] { return false; };
    catalogue->UpdateIsAnimalFeedPause("ph", true, "");
    EXPECT_EQ(needs(), "frf 1, ") << "on the meadow";
    catalogue->UpdateIsAnimalFeedPause("ph", false, "");

    EXPECT_THAT(ShedNeeds::Of(hens).extracts, testing::ElementsAre("egg", "ftr"));
    catalogue->UpdateAnimalHealth("rr", 80);
    EXPECT_THAT(ShedNeeds::Of(hens).extracts, testing::ElementsAre("egg", "ftr"));
    EXPECT_FALSE(ShedNeeds::Of(hens).isHealthLow);
    catalogue->UpdateAnimalHealth("rr", 79.9F);
    EXPECT_THAT(ShedNeeds::Of(hens).extracts, testing::ElementsAre("egg"));
    EXPECT_TRUE(ShedNeeds::Of(hens).isHealthLow);
    EXPECT_THAT(GetLowHealthAnimals(hens), testing::ElementsAre("rr"));
}

TEST_F(AnimalShelterTest, HeroesWhoLookAfterAnEggDontEatAtHome) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    catalogue->launchData->feedConfigNew = {{.assetId = "chi", .takesWithDifficulty = {.other = {{"sbf", 2}}}}};
    catalogue->launchData->timeConfig.todayName = "monday";
    catalogue->updateAssetBalance("chi", 3, 0);
    for (const int breedings : {0, 1, 3}) {
        superheroHousePort.runningBreedings = [&](const std::string& hero) { return hero == "chi" ? breedings : 0; };
        const OrderedMap<Decimal> needs = GetRequiredFeed(7);
        EXPECT_EQ(needs.empty() ? 0 : needs[0].second, 2 * (3 - breedings));
    }
}

TEST_F(AnimalShelterTest, AShedThatTheServerHasClosedGoesWithoutAWord) {
    const Ref<GameObject> shed = Shed(pigs)->object();
    for (AnimalShed& record : *AllAssetsData::instance()->animalSheds) record.enabled = record.id != pigs;
    const Ref<GameObject> closed = GameObject::Clone(*shed, shed->transform.Position(), {1, 0, 0, 0});
    host.Frames(3);
    EXPECT_FALSE(closed);
    EXPECT_EQ(CountRequests("POST", "positions") + CountRequests("PUT", "positions"), 0);
}

}  // namespace
}  // namespace harvale
