// All operations against a server that answers what it is told: what each sends, what it makes of a good reply, and
// that no failure keeps any of them from ending with a response.

#include <gmock/gmock.h>

#include <map>
#include <set>

#include "EndpointRow.h"
#include "ServerTest.h"
#include "engine/base/Log.h"

namespace harvale {
namespace {

/// Whether the value has everything that the other one has.
bool Covers(const JsonValue& value, const JsonValue& wanted) {
    if (!wanted.IsObject() && !wanted.IsList()) return value == wanted;
    if (value.kind() != wanted.kind() || value.Items().size() != wanted.Items().size()) return false;
    for (size_t i = 0; i < wanted.Items().size(); ++i) {
        if (!Covers(value.Items()[i], wanted.Items()[i])) return false;
    }
    return std::all_of(wanted.Members().begin(), wanted.Members().end(),
                       [&](const auto& member) { return Covers(value[member.first], member.second); });
}

bool MatchesBody(std::string_view body, std::string_view wanted) {
    const size_t star = wanted.find('*');
    if (star == std::string_view::npos) return body == wanted;
    return body.size() > wanted.size() + 300 && body.starts_with(wanted.substr(0, star)) &&
           body.ends_with(wanted.substr(star + 1));
}

class EndpointTest : public ServerTest {
protected:
    EndpointTest() {
        TalkTo(standIn.Url());
        for (auto* rows : {AccountRows, EconomyRows, FarmRows, GameRows}) {
            for (EndpointRow& row : rows()) table.push_back(std::move(row));
        }
    }

    Seen Ask(const EndpointRow& row) {
        settings.SetText("token", "secret");
        return Wait(row.ask(*requests()));
    }

    static void ExpectSender(const localserver::HttpRequest& request, Sender sender) {
        const bool isPlayer = sender == Sender::Player || sender == Sender::PlayerAndDevice;
        const bool isDevice = sender == Sender::Device || sender == Sender::PlayerAndDevice;
        EXPECT_EQ(request.Header("Authorization"), isPlayer ? "Bearer secret" : "");
        EXPECT_EQ(request.Header("device-id"), isDevice ? "device 1" : "");
        EXPECT_EQ(request.Header("platform"), sender == Sender::Device ? "app" : isDevice ? "ios" : "");
    }

    static void ExpectContentType(const localserver::HttpRequest& request) {
        const bool isJson = request.body.starts_with('{') || request.body.starts_with('[');
        const bool hasBody = request.verb != "GET" && request.verb != "DELETE";
        EXPECT_EQ(request.Header("Content-Type"), !hasBody ? ""
                                                  : isJson ? "application/json"
                                                           : "application/x-www-form-urlencoded");
    }

    StandIn standIn;
    std::vector<EndpointRow> table;
};

TEST_F(EndpointTest, EachSendsItsRequestAndReadsItsReply) {
    ASSERT_EQ(table.size(), 144U);
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        standIn.Reply(row.reply);
        const Seen seen = Ask(row);

        const auto sent = standIn.TakeRequests();
        ASSERT_EQ(sent.size(), 1U);
        EXPECT_EQ(sent[0].verb + " " + sent[0].PathAndQuery(), row.request);
        EXPECT_TRUE(MatchesBody(sent[0].body, row.body)) << sent[0].body;
        ExpectSender(sent[0], row.sender);
        ExpectContentType(sent[0]);

        EXPECT_TRUE(seen.success);
        EXPECT_EQ(seen.statusMessage, *row.text ? row.text : "The server's text");
        const JsonValue wanted = JsonValue::Parse(*row.result ? row.result : "null").value();
        EXPECT_TRUE(Covers(seen.result, wanted)) << seen.result.ToJson();
    }
    EXPECT_EQ(signOuts + maintenanceScreens, 0);
}

/// A spoilt reply, and what nearly all operations make of it.
struct Failure {
    int status;
    const char* body;
    const char* text;
    int signOuts = 0, maintenanceScreens = 0;
};

constexpr const char* unreadable = "Server not reachable. Please try again.";
constexpr Failure failures[] = {
    {400, "", "Server connection failed. Please try again."},
    {401, "", "Your session is expired. Please login again.", 1},
    {403, "{}", "403 connection error found. Please try again."},
    {404, "<html>", "Server connection not found. Please try again."},
    {500, "", unreadable},
    {503, "", "", 0, 1},
    {200, "<html>", unreadable},
    {200, "", unreadable},
    {200, R"({"success":true,"data":{"farm)", unreadable},
    {200, R"({"success":false,"statusMessage":"No"})", "No"},
};

/// Sign-in, and what needs no session, answer an HTTP error in their own way: without any reaction.
bool HasOwnCheck(const EndpointRow& row) {
    const std::string_view operation = row.operation;
    return row.sender == Sender::Device || operation.starts_with("ForgotPassword") || operation == "GetTutorialLinks()";
}

TEST_F(EndpointTest, EveryFailureEndsWithAResponse) {
    for (const Failure& failure : failures) {
        standIn.Reply(failure.body, failure.status);
        for (const EndpointRow& row : table) {
            SCOPED_TRACE(fmt::format("{} for {} \"{}\"", row.operation, failure.status, failure.body));
            signOuts = maintenanceScreens = 0;
            const Seen seen = Ask(row);

            EXPECT_FALSE(seen.success) << seen.statusMessage;
            EXPECT_TRUE(seen.result.IsNull());
            if (HasOwnCheck(row) && failure.status >= 400) {
                EXPECT_NE(seen.statusMessage, "");
                EXPECT_EQ(signOuts + maintenanceScreens, 0);
                continue;
            }
            const bool mayHaveSpent = std::string_view(row.operation).starts_with("WithdrawAmount");
            const bool isInDoubt = mayHaveSpent && failure.status == 200 && failure.text == unreadable;
            EXPECT_THAT(seen.statusMessage, testing::HasSubstr(isInDoubt ? "its state is unknown" : failure.text));
            EXPECT_EQ(signOuts, failure.signOuts);
            EXPECT_EQ(maintenanceScreens, failure.maintenanceScreens);
            EXPECT_EQ(seen.statusCode, failure.status >= 400 ? failure.status : 0);
        }
    }
}

TEST_F(EndpointTest, AnEnvelopeEndsTheSessionWhereTheServerMayDoSo) {
    const std::set<std::string, std::less<>> mayNot = {"LoginHarvale",
                                                       "LoginVerify",
                                                       "SignupHarvale",
                                                       "SendMailOtp",
                                                       "SignupOtp",
                                                       "ForgotPassword",
                                                       "GetAppUpdateData",
                                                       "GetPackages",
                                                       "GetTickers",
                                                       "GetMarkets",
                                                       "GetStoreAssets",
                                                       "GetGcAssets",
                                                       "GetGcExtracts",
                                                       "GetUserProfile",
                                                       "VerifyPassword",
                                                       "ResquestAccountRemovalOtp",
                                                       "RequestAccountRemoval",
                                                       "GetCurrencies",
                                                       "GetTutorialLinks",
                                                       "GetTradeHistory",
                                                       "GetReferralLadderData",
                                                       "SendReferralNotification",
                                                       "GetKYCUrl",
                                                       "GetHVXMiningConfigData",
                                                       "GetOldPortfolioValue",
                                                       "SendCurrentXpLevel",
                                                       "GetProfileXPStats",
                                                       "GetXPLeaderboards",
                                                       "GetXPConfig",
                                                       "PostClaimForSeasonalEventQuest",
                                                       "PostClaimMysteryBox"};
    standIn.Reply(R"({"success":false,"statusMessage":"Signed out","isLoggedIn":false})");
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        signOuts = 0;
        const Seen seen = Ask(row);
        EXPECT_FALSE(seen.success);
        EXPECT_EQ(seen.statusMessage, "Signed out");
        const std::string_view operation = row.operation;
        EXPECT_EQ(signOuts, mayNot.contains(operation.substr(0, operation.find('('))) ? 0 : 1);
    }
}

TEST_F(EndpointTest, ASuccessWithoutDataStaysASuccess) {
    const std::map<std::string, std::string, std::less<>> texts = {
        {"GetFarm", "No farm data found!"},
        {"CreateFarm", "No farm data found!"},
        {"UpdateFarm", "Not able to Update farm data successfully"},
        {"GetFarmDetails", "No farm details found!"},
        {"SearchFarmByLoc", "No searched farms data found!"},
        {"SearchFarmByCode", "No searched farms data found!"},
        {"SetFarmName", "Farm name adding failed"},
        {"GetAnimalHealthHistory", "No animal health history data found!"},
        {"GetBreedFeedConfig", "No breed feed config found!"},
        {"GetBreedingFeedHistory", "No Feeding History found!"},
        {"GetGameActivityCount", "No total land data found!"},
        {"GetCountryList", "No country list data found!"},
        {"GetCityList", "No city list data found!"},
        {"GetCurrencies", "No currency list data found!"},
        {"GetTradeHistory", "No trade history data found!"},
    };
    standIn.Reply(R"({"success":true,"statusMessage":"Hello"})");
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        const Seen seen = Ask(row);
        EXPECT_TRUE(seen.success);
        const std::string_view operation = row.operation;
        const auto text = texts.find(operation.substr(0, operation.find('(')));
        if (text != texts.end()) {
            EXPECT_EQ(seen.statusMessage, text->second);
        } else if (seen.result.IsNull()) {
            EXPECT_EQ(seen.statusMessage, *row.result || !*row.text ? "Hello" : row.text);
        }
    }
}

TEST_F(EndpointTest, NoServerAtAllIsAFailureLikeAnyOther) {
    TalkTo(StandIn().Url());
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        const Seen seen = Ask(row);
        EXPECT_FALSE(seen.success);
        EXPECT_THAT(seen.statusMessage, testing::EndsWith("lease check your network connection."));
    }
    EXPECT_EQ(signOuts + maintenanceScreens, 0);
}

}  // namespace
}  // namespace harvale
