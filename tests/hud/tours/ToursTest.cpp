// A tour explains a panel: it opens by its name, taps lead through it, and it never opens again.

#include <gmock/gmock.h>

#include "core/ports/ShownFarm.h"
#include "engine/host/Address.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/ElementRoles.h"
#include "host/TestHost.h"
#include "hud/Lift.h"
#include "hud/tours/OnBoardingHandler.h"
#include "hud/tours/TabTour.h"
#include "hud/tours/Tours.h"

namespace harvale {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

const std::string mineTour = "HvxMineOnboard", houseTour = "ShHouseOnboard", stationTour = "HVXMiningOnBoardingHandler";

/// A view of the mining station that writes down what the tour asks of it.
class TouredView : public Component, public IOnBoardingElement {
    HARVALE_COMPONENT(TouredView)
public:
    Routine PrepareOnBoardingScreen() override {
        log->push_back(name + " prepares");
        co_await Seconds(secondsToPrepare);
    }
    void UpdateScreen() override { log->push_back(name + " lifts"); }
    Routine OnBoardingAction() override {
        log->push_back(name + " acts");
        co_await Seconds(1);
        log->push_back(name + " has acted");
    }
    std::string name;
    double secondsToPrepare = 0;
    std::vector<std::string>* log = nullptr;
};
HARVALE_DEFINE_COMPONENT(TouredView, Component)

class ToursTest : public testing::Test {
protected:
    ToursTest() {
        for (const char* flag : {"HVXMiningOnBoarding", "AssetMiningOnboarding", "ShHouseOnBoarding"})
            host.SetSetting(flag, 0);
        host.GoToFarm();
        Tours::onStep->Add([this](const std::string& tour, int step) { steps.push_back(tour + std::to_string(step)); });
    }
    TouredView& AddView(const std::string& name, int screen) {
        const Ref<TouredView> view = GameObject::Create(name)->AddComponent<TouredView>();
        view->name = name;
        view->log = &log;
        HVXMiningOnBoardingHandler::instance()->Add(*view, screen);
        return *view;
    }
    std::vector<std::string> Take() { return std::exchange(log, {}); }

    TestHost host{{.hasSession = true}};
    std::vector<std::string> steps, log;
};

TEST(KnownToursTest, APlayerWhoKnowsTheGameIsShownNone) {
    TestHost host{{.hasSession = true}};
    host.GoToFarm();
    for (const Ref<Tour>& tour : World::Get().FindAll<Tour>(true)) {
        if (tour->type().name == std::string_view("AssetConsumptionOnboarding"))
            continue;  // the setting that remembers this tour depends on the asset
        EXPECT_FALSE(tour->IsDue()) << tour->type().name;
    }
}

TEST_F(ToursTest, ATabTourGoesForthAndBackAndOnceOnly) {
    ASSERT_TRUE(Tours::Open(mineTour));
    EXPECT_FALSE(Tours::Open(mineTour)) << "it is running";
    host.Tap("HvxMineOnboard.nextBtns[0]");
    host.Tap("HvxMineOnboard.backBtns[0]");
    EXPECT_GT(Address::Find("HvxMineOnboard.screens[0]").object->SiblingIndex(),
              Address::Find("HvxMineOnboard.screens[1]").object->SiblingIndex())
        << "the one that leaves lies behind";
    HvxMineOnboard::instance()->PreviousScreen();
    EXPECT_THAT(std::exchange(steps, {}), ElementsAre(mineTour + "0", mineTour + "1", mineTour + "0", mineTour + "0"));
    host.Tap("HvxMineOnboard.nextBtns[0]");
    host.Tap("HvxMineOnboard.nextBtns[1]");
    EXPECT_FALSE(host.IsVisible("HvxMineOnboard.skipBtn")) << "the last screen ends it anyway";
    host.Tap("HvxMineOnboard.nextBtns[2]");
    EXPECT_FALSE(host.IsVisible("HvxMineOnboard.holder"));
    EXPECT_EQ(steps.back(), mineTour + "-1");
    EXPECT_EQ(host.Setting("HVXMiningOnBoarding"), 1);
    EXPECT_FALSE(Tours::Open(mineTour));
    EXPECT_FALSE(Tours::Open(stationTour)) << "it explains the same";
    EXPECT_TRUE(Tours::IsDue("AssetMineOnboard"));
}

TEST_F(ToursTest, ASkipCountsAndOtherFarmsHaveNone) {
    EXPECT_FALSE(Tours::Open("TourOfTheMoon"));
    for (const FarmType farm : {FarmType::ROSE_FARM, FarmType::COPLAYER_FARM}) {
        shownFarm = farm;
        for (const std::string& tour : {mineTour, houseTour, stationTour}) EXPECT_FALSE(Tours::Open(tour));
    }
    shownFarm = FarmType::PLAYER_FARM;
    ASSERT_TRUE(Tours::Open(houseTour));
    host.Frames(1);
    EXPECT_FALSE(host.IsVisible("ShHouseOnboard.skipBtn")) << "the first screen has its own";
    host.Tap("ShHouseOnboard.skipBtnScreen1");
    EXPECT_FALSE(Tours::IsRunning(houseTour));
    EXPECT_EQ(host.Setting("ShHouseOnBoarding"), 1);
}

TEST_F(ToursTest, WhatIsLiftedIsSeenAndNotTouched) {
    const std::string button = "FloatingUIHandler.lobbyHomeBtn";
    GameObject& element = *Address::Find(button).object;
    ASSERT_TRUE(Tours::Open(houseTour));
    host.Frames(2);
    EXPECT_NE(host.TapError(button), "");
    LiftElement(element);
    host.Frames(2);
    EXPECT_NE(host.TapError(button), "");
    element.GetOrAddComponent<Raycaster>();
    host.Frames(2);
    host.Tap(button);
    DropElement(element);
    host.Frames(2);
    EXPECT_NE(host.TapError(button), "");
}

TEST_F(ToursTest, WhatGoesDarkIsDeafAtOnce) {
    const std::string button = "PortfolioUi.portfolioBtn";
    GameObject& front = *Address::Find("OnBoardUI/Front").object;
    const Ref<Spotlight> light = SceneFile::Make("hud/Spotlight", front)->GetComponent<Spotlight>();
    const Ref<GameObject> goal = Address::Find(button).object, hand = Address::Find("Spotlight.goalMark/Hand").object;
    light->ShowOn({.bright = {goal}, .hand = goal});
    host.Advance(500ms);
    const JsonValue::List ring = host.PlaceOf("Spotlight.goalMark/Ring").Items(), lit = host.PlaceOf(button).Items();
    for (const size_t axis : {0, 1}) EXPECT_NEAR(ring[axis].AsNumber(), lit[axis].AsNumber(), 0.1);
    host.Tap(button);
    light->ShowOn({});
    host.Frames(1);
    const auto lightWidth = [this] { return host.Read("Spotlight.gap")["screen"].Items()[2].AsNumber(); };
    EXPECT_GT(lightWidth(), 0) << "it is still seen to fade";
    EXPECT_GT(GroupsAbove::Of(&*hand).alpha, 0);
    EXPECT_NE(host.TapError(button), "");

    light->ShowOn({.bright = {goal}, .hand = goal});
    host.Advance(500ms);
    light->ShowOn({});
    goal->SetActive(false);
    host.Frames(1);
    EXPECT_EQ(lightWidth(), 0) << "its goal is gone";
    EXPECT_EQ(GroupsAbove::Of(&*hand).alpha, 0);
}

TEST_F(ToursTest, AViewActsBeforeTheNextScreenComes) {
    AddView("second", 1);
    AddView("first", 0);
    ASSERT_TRUE(Tours::Open(stationTour));
    host.Advance(2400ms);
    EXPECT_THAT(Take(), ElementsAre("first prepares", "first lifts"));
    EXPECT_NE(host.TapError("HVXMiningOnBoardingHandler.screens[0]"), "") << "first it is read";
    host.Advance(200ms);
    host.Tap("HVXMiningOnBoardingHandler.screens[0]");
    host.Advance(500ms);
    EXPECT_THAT(Take(), ElementsAre("first acts"));
    host.Advance(1s);
    EXPECT_THAT(Take(), ElementsAre("first has acted", "second prepares", "second lifts"));

    Tours::Close(stationTour);
    Tours::Close(stationTour);
    host.Advance(500ms);
    EXPECT_TRUE(Tours::IsRunning(stationTour));
    host.Advance(1s);
    EXPECT_THAT(Take(), ElementsAre("second acts", "second has acted")) << "once";
    EXPECT_FALSE(Tours::IsRunning(stationTour));
    EXPECT_EQ(host.Setting("HVXMiningOnBoarding"), 1);
}

TEST_F(ToursTest, AViewThatNeverGetsReadyDoesNotHoldTheTour) {
    AddView("slow", 0).secondsToPrepare = 1000;
    ASSERT_TRUE(Tours::Open(stationTour));
    host.Advance(1s);
    EXPECT_THAT(Take(), ElementsAre("slow prepares"));
    Tours::Close(stationTour);
    host.Advance(200ms);
    EXPECT_THAT(Take(), IsEmpty()) << "nothing was lifted";
    EXPECT_FALSE(Tours::IsRunning(stationTour));
}

TEST_F(ToursTest, AStepBehindTheLastScreenEndsTheTour) {
    ASSERT_TRUE(Tours::Open(stationTour)) << "also without any views";
    for (int screen = 0; screen < 4; ++screen) {
        host.Advance(3s);
        EXPECT_TRUE(host.IsVisible(fmt::format("HVXMiningOnBoardingHandler.screens[{}]", screen)));
        host.Tap(fmt::format("HVXMiningOnBoardingHandler.screens[{}]", screen));
    }
    host.Advance(200ms);
    EXPECT_FALSE(Tours::IsRunning(stationTour));
}

}  // namespace
}  // namespace harvale
