// What the game sends to the analytics and attribution services, from the first scene to the farm.

#include <gmock/gmock.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/AttributionManager.h"
#include "analytics/EngineAnalyticsManager.h"
#include "analytics/EventParameterMapping.h"
#include "engine/host/Services.h"
#include "engine/platform/RecordingPlatform.h"
#include "host/TestHost.h"

namespace harvale {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

class AnalyticsTest : public testing::Test {
protected:
    explicit AnalyticsTest(const TestHost::Options& options = {.hasSession = true}) : host(options) {}

    /// The events sent to a service since the last call of `host.Outside()`, oldest first.
    JsonValue::List Sent(const std::string& service) {
        JsonValue::List events;
        const JsonValue calls = host.Outside();
        for (const JsonValue& call : calls.Items()) {
            if (call["to"] == service && call.Find("event")) events.push_back(call);
        }
        return events;
    }
    /// Expects that the analytics service got only this event, and returns its parameters.
    JsonValue SentAlone(const std::string& name) {
        const JsonValue::List events = Sent("analytics");
        EXPECT_EQ(events.size(), 1U);
        if (events.empty()) return {};
        EXPECT_EQ(events[0]["event"], name);
        return events[0]["parameters"];
    }
    static std::vector<std::string> Names(const JsonValue& parameters) {
        std::vector<std::string> names;
        for (const auto& [name, value] : parameters.Members()) names.push_back(name);
        return names;
    }

    TestHost host;
};

/// Begins on the farm. Events from before are dropped.
class AnalyticsOnFarmTest : public AnalyticsTest {
protected:
    AnalyticsOnFarmTest() {
        host.UntilScene("GameScene");
        host.Advance(2s);
        host.Outside();
    }
};

TEST_F(AnalyticsOnFarmTest, TutorialStepsCarryAllBalancesInTheirOrder) {
    AnalyticsManager::MarkFtueStepComplete(3, OnBoardingType::COMPLETION_REWARDS_SCREEN);
    const JsonValue step = SentAlone("ftue");
    EXPECT_THAT(Names(step), ElementsAre("ftueStep", "ftueName", "installDate", "mSinceLastEvent", "daySinceInstall",
                                         "animalBalance", "buildingBalance", "croplandsBalance", "treesBalance",
                                         "proAnimalsBalance", "foodBalance", "extractBalance", "proExtractBalance",
                                         "utilitiesBalance", "seedsBalance", "superHeroesBalance", "fruitFeedBalance",
                                         "cropFeedBalance", "proMixBalance", "superFeedBalance"));
    EXPECT_EQ(step["ftueName"], "NewPlayerOnBoarding");
    EXPECT_EQ(step["mSinceLastEvent"], 0.0) << "the first one of this visit";
    EXPECT_GT(step["animalBalance"].AsNumber(), 0);

    host.Advance(5s);
    AnalyticsManager::TriggerTaskFTUEAnalytics(1, 0);
    EXPECT_NEAR(SentAlone("ftue")["mSinceLastEvent"].AsNumber(), 5, 0.1);

    AnalyticsManager::TriggerTaskFTUEAnalytics(5, 0);
    AnalyticsManager::TriggerTaskFTUEAnalytics(0, 0);
    const JsonValue::List steps = Sent("analytics");
    ASSERT_EQ(steps.size(), 2U);
    EXPECT_EQ(steps[0]["parameters"]["ftueStep"], steps[1]["parameters"]["ftueStep"]) << "there is no fifth task";

    AnalyticsManager::MarkFtueStepComplete(4, OnBoardingType::COMPLETION_REWARDS_SCREEN);
    EXPECT_THAT(Sent("analytics"), IsEmpty()) << "a step without a name";
}

TEST_F(AnalyticsOnFarmTest, FactsOnThePlayerHaveNames) {
    EXPECT_EQ(EventParameterMapping::GetParameterValue("  farmerName "), AnalyticsDataHelper::FarmerName());
    EXPECT_NE(AnalyticsDataHelper::FarmerName(), "");
    EXPECT_GT(EventParameterMapping::GetParameterValue("farmWorth").AsNumber(), 0);
    EXPECT_EQ(EventParameterMapping::GetParameterValue("isTester"), false);
    EXPECT_EQ(EventParameterMapping::GetParameterValue("evmWalletID"), "NA") << "no address was made yet";
    EXPECT_EQ(EventParameterMapping::GetParameterValue("shoeSize"), "NA");
}

TEST_F(AnalyticsOnFarmTest, MoneyOfTheGameIsNoGoods) {
    const TransactionItem tokens = TransactionItem::GetTransactionItem("hvx", 3.7);
    const TransactionItem dollars = TransactionItem::GetTransactionItem("usdt", 2);
    const TransactionItem water = TransactionItem::GetTransactionItem("water", 8);
    EXPECT_EQ(water.Type, "Utility");
    AnalyticsManager::LogEconomyTransaction({.name = "Watering", .spent = {water}, .received = {tokens, dollars}});
    const JsonValue sent = host.Outside().Items().at(0)["transaction"];
    EXPECT_EQ(sent["productsSpent"]["items"].ToJson(),
              R"([{"name":")" + water.Name + R"(","amount":8,"type":"Utility"}])");
    EXPECT_EQ(sent["productsReceived"]["virtualCurrencies"].ToJson(), R"([{"name":"HVX","amount":3}])");
    EXPECT_THAT(sent["productsReceived"]["items"].Items(), IsEmpty());
}

// --- The start of the service ----------------------------------------------------------------------------------------

/// Analytics service whose consent check answers only when the test calls `consent`.
struct SlowAnalytics : EngineAnalytics {
    void Start(const std::string& name, Answer answer) override {
        environment = name;
        EngineAnalytics::Start(name, std::move(answer));
    }
    void CheckConsents(Answer answer) override { consent = std::move(answer); }
    void SendEvent(const std::string& name, const JsonValue&) override { events.push_back(name); }

    std::string environment;
    Answer consent;
    std::vector<std::string> events;
};

class AnalyticsStartTest : public AnalyticsTest {
protected:
    AnalyticsStartTest() {
        auto slow = std::make_unique<SlowAnalytics>();
        service = slow.get();
        Services::Platform().analytics = std::move(slow);
    }
    SlowAnalytics* service;
};

TEST_F(AnalyticsStartTest, EventsWaitForTheStartOldestFirst) {
    AnalyticsManager::TaskCenterOpen(3);
    AnalyticsManager::LoginEvent();
    AnalyticsManager::TaskQuickOpen(1);
    EXPECT_THAT(service->events, IsEmpty());
    EXPECT_EQ(service->environment, "production");
    EXPECT_EQ(EngineAnalyticsManager::SessionCounter(), 0);

    service->consent("");
    EXPECT_THAT(service->events, ElementsAre("login", "TaskQuickOpen"));
    EXPECT_EQ(host.Setting("Session_Counter"), 1);
    EngineAnalyticsManager::InitEngineService();
    AnalyticsManager::TaskCenterOpen(3);
    EXPECT_EQ(service->events.back(), "TaskCenterOpen");
    EXPECT_EQ(host.Setting("Session_Counter"), 1) << "it has started once";
}

TEST_F(AnalyticsStartTest, WhoRefusesIsLeftAlone) {
    AnalyticsManager::LoginEvent();
    service->consent("the player has refused");
    AnalyticsManager::TaskQuickOpen(1);
    EXPECT_THAT(service->events, IsEmpty());
    EXPECT_EQ(EngineAnalyticsManager::SessionCounter(), 0);
}

// --- Sign-in and sign-up ---------------------------------------------------------------------------------------------

class AnalyticsAtSignInTest : public AnalyticsTest {
protected:
    AnalyticsAtSignInTest() : AnalyticsTest(TestHost::Options()) {
        host.Tap("text:Skip");
        host.Advance(500ms);
        host.Outside();
    }
    /// What the attribution service gets when a player has signed in.
    JsonValue Player(const std::string& email) {
        return JsonValue::Object{
            {"to", "attribution"}, {"user", host.Setting("uid")}, {"emails", JsonValue::List{email}}};
    }
};

TEST_F(AnalyticsTest, AttributionKnowsAPlayerWhoReturns) {
    const JsonValue calls = host.Outside();
    EXPECT_THAT(calls.Items(),
                Contains(JsonValue(JsonValue::Object{
                    {"to", "attribution"}, {"user", host.Setting("uid")}, {"emails", JsonValue::List{}}})));
}

TEST_F(AnalyticsAtSignInTest, AttributionKnowsWhoSignsIn) {
    host.Type("SignInForm.loginEmail", "rosie@sunnyacre.farm");
    host.Type("SignInForm.loginPassword", "sunny-acre");
    host.Tap("SignInForm.loginButton");
    host.Frames(2);
    const JsonValue calls = host.Outside();
    EXPECT_THAT(calls.Items(), Contains(Player("rosie@sunnyacre.farm")));
    host.UntilScene("GameScene");
    host.Advance(2s);
    EXPECT_THAT(Names(SentAlone("login")),
                ElementsAre("email", "deviceName", "installDate", "daySinceInstall", "deviceID"));
    EXPECT_EQ(host.Setting("ALREADY_LOGIN"), 1);
}

TEST_F(AnalyticsAtSignInTest, ANewAccountIsReportedWithWhoeverHasInvitedIt) {
    host.Tap("SignUpForm.goRegisterButton");
    host.Advance(500ms);
    host.Type("SignUpForm.regFirstNameIF", "Nora");
    host.Type("SignUpForm.regEmailIF", "nora@clover.farm");
    host.Type("SignUpForm.regPswdIF", "clover-field");
    host.Tap("SignUpForm.iAgreeToggle");
    host.Tap("SignUpForm.registerButton");
    host.UntilVisible("SignUpForm.signupOtpPanel");
    host.Type("SignUpForm.signupOtpIF", host.server.LastCode("nora@clover.farm"));
    host.Outside();
    host.Tap("SignUpForm.signupOtpSubmit");
    host.Frames(2);
    EXPECT_EQ(host.Setting("IS_NEW_PLAYER"), 1);

    std::vector<std::string> told;
    const JsonValue calls = host.Outside();
    EXPECT_THAT(calls.Items(), Contains(Player("nora@clover.farm")));
    for (const JsonValue& call : calls.Items()) {
        if (!call.Find("event")) continue;
        told.push_back(call["to"].AsText() + ": " + call["event"].AsText());
        if (call["event"] != "registration") continue;
        EXPECT_THAT(Names(call["parameters"]), ElementsAre("email", "referrerID", "deviceName", "deviceID"));
        EXPECT_EQ(call["parameters"]["email"], "nora@clover.farm");
        EXPECT_EQ(call["parameters"]["referrerID"], "NA");
    }
    EXPECT_THAT(told,
                ElementsAre("analytics: registration", "attribution: registration", "mobile analytics: user_signup"));
    host.UntilScene("GameScene");
    EXPECT_EQ(host.Setting("IS_NEW_PLAYER"), 0);
}

TEST_F(AnalyticsOnFarmTest, AttributionGetsTextsOnly) {
    AttributionManager::Signup({{"name", "Hen"}, {"age", 3}, {"nest", nullptr}});
    EXPECT_EQ(Sent("attribution").at(0)["parameters"].ToJson(), R"({"name":"Hen","age":"3","nest":""})");
    AnalyticsManager::FeedingEvent("Hen house");
    const JsonValue feeding = Sent("attribution").at(0);
    EXPECT_EQ(feeding["event"], "feeding_animals");
    EXPECT_EQ(feeding["parameters"].ToJson(), R"({"animal_shed":"Hen house"})");
}

}  // namespace
}  // namespace harvale
