// All operations against a server that answers what it is told: what each sends, what it makes of a good reply, and
// that no failure keeps any of them from ending with a response.

#include <gmock/gmock.h>

#include <map>
#include <set>

#include "EndpointCheck.h"
#include "ServerTest.h"
#include "engine/text/Text.h"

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

class EndpointTest : public ServerTest {
protected:
    EndpointTest() { TalkTo(standIn.Url()); }

    Seen Ask(const EndpointRow& row) {
        settings.SetText("token", "secret");
        return Wait(row.ask(*requests()));
    }

    StandIn standIn;
    const std::vector<EndpointRow> table = AllRows();
};

TEST_F(EndpointTest, EachSendsItsRequestAndReadsItsReply) {
    ASSERT_EQ(table.size(), 149U);
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        const bool asksTwice = row.Name() == "RemoveBeneficiary";
        standIn.Reply(asksTwice ? "" : row.reply, asksTwice ? 204 : 200);
        standIn.ThenReply(row.reply);
        const Seen seen = Ask(row);

        const auto sent = standIn.TakeRequests();
        ASSERT_EQ(sent.size(), asksTwice ? 2U : 1U);
        ExpectRequest(sent[0], row, "secret");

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
constexpr const char* unknownWithdrawal =
    "Your withdrawal's state is unknown. Please check your withdrawals before you try again.";
constexpr Failure failures[] = {
    {400, "", "Server connection failed. Please try again."},
    {401, "", "Your session is expired. Please login again.", 1},
    {403, "{}", "403 connection error found. Please try again."},
    {404, "<html>", "Server connection not found. Please try again."},
    {422, R"({"errors":[]})", "422 connection error found. Please try again."},
    {500, "", unreadable},
    {503, "", "", 0, 1},
    {200, "<html>", unreadable},
    {200, "", unreadable},
    {200, R"({"success":true,"data":{"farm)", unreadable},
    {200, R"({"success":false,"statusMessage":"No"})", "No"},
    {200, R"({"success":false})", unreadable},
};

bool IsQuestion(const EndpointRow& row) {
    return row.Name().starts_with("Validate");
}

/// Sign-in, and what needs no session, answer an HTTP error in their own way: without any reaction.
bool HasOwnCheck(const EndpointRow& row) {
    const std::string name = row.Name();
    return row.sender == Sender::Device || name == "ForgotPassword" || name == "GetTutorialLinks" ||
           name == "ValidateTRCNetwork";
}

/// Their callers have a sentence of their own.
bool RefusesWithoutWords(const std::string& name) {
    return std::set<std::string>{"SeedLandCrop",  "WaterLandCrop",   "HarvestLandCrop",
                                 "WaterTreeCrop", "HarvestTreeCrop", "RequestRemoveWeeds"}
        .contains(name);
}

/// Of a reply that holds nothing usable.
std::string UnreadableText(const std::string& name) {
    if (name == "GetCurrencies") return "No currency list data found!";
    return name == "GetTradeHistory" ? "No trade history data found!" : unreadable;
}

/// The text of an operation that judges the reply by more or less than the others do.
std::string TextFor(const EndpointRow& row, const Failure& failure) {
    const std::string name = row.Name();
    if (IsQuestion(row)) return "no";
    const bool isRefused = failure.status >= 400 && failure.status < 500;
    const bool endsSession = std::string_view(failure.body).find("isLoggedIn") != std::string_view::npos;
    if (name == "WithdrawAmount" && !isRefused && !endsSession) return unknownWithdrawal;
    if (failure.status >= 400) return failure.text;
    if (name == "RemoveBeneficiary") return "Something went wrong! Couldnt delete the beneficiary!";
    const bool isRefusal = std::string_view(failure.body).starts_with(R"({"success":false)");
    if (!isRefusal) return UnreadableText(name);
    return failure.text == std::string_view(unreadable) && RefusesWithoutWords(name) ? "" : failure.text;
}

TEST_F(EndpointTest, EveryFailureEndsWithAResponse) {
    for (const Failure& failure : failures) {
        standIn.Reply(failure.body, failure.status);
        for (const EndpointRow& row : table) {
            SCOPED_TRACE(fmt::format("{} for {} \"{}\"", row.operation, failure.status, failure.body));
            signOuts = maintenanceScreens = 0;
            const Seen seen = Ask(row);

            EXPECT_FALSE(seen.success);
            EXPECT_TRUE(seen.result.IsNull());
            if (HasOwnCheck(row) && failure.status >= 400) {
                EXPECT_NE(seen.statusMessage, "");
                EXPECT_EQ(signOuts + maintenanceScreens, 0);
                continue;
            }
            EXPECT_EQ(seen.statusMessage, TextFor(row, failure));
            EXPECT_EQ(signOuts, failure.signOuts);
            EXPECT_EQ(maintenanceScreens, failure.maintenanceScreens);
            EXPECT_EQ(seen.statusCode, failure.status >= 400 && !IsQuestion(row) ? failure.status : 0);
        }
    }
}

TEST_F(EndpointTest, AnEnvelopeEndsTheSessionWhereTheServerMayDoSo) {
    const std::set<std::string> mayNot = {"LoginHarvale",
                                          "LoginVerify",
                                          "SignupHarvale",
                                          "SendMailOtp",
                                          "SignupOtp",
                                          "ForgotPassword",
                                          "GetAppUpdateData",
                                          "GetLaunchData",
                                          "RemoveBeneficiary",
                                          "ValidateTRCNetwork",
                                          "ValidateERCNetwork",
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
    constexpr Failure signedOut{200, R"({"success":false,"statusMessage":"Signed out","isLoggedIn":false})",
                                "Signed out"};
    standIn.Reply(signedOut.body);
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        signOuts = 0;
        const Seen seen = Ask(row);
        EXPECT_FALSE(seen.success);
        EXPECT_EQ(seen.statusMessage, TextFor(row, signedOut));
        EXPECT_EQ(signOuts, mayNot.contains(row.Name()) ? 0 : 1);
    }
}

/// Questions whose callers make do without an answer, or read the whole body.
bool MayLackData(const std::string& name) {
    return std::set<std::string>{"GetOldPortfolioValue", "GetHVXMiningConfigData",
                                 "GetProfileXPStats",    "GetXPLeaderboards",
                                 "GetXPConfig",          "GetWalletDepositAddress"}
        .contains(name);
}

/// Deeds that lead nowhere without what they bring.
bool LeadsOn(const std::string& name) {
    return std::set<std::string>{"LoginHarvale",    "LoginVerify",     "SignupOtp",    "PostMinigameInitScore",
                                 "StartSelfMining", "AcceptMiningJob", "PostMiningJob"}
        .contains(name);
}

TEST_F(EndpointTest, ASuccessWithoutDataIsOneForDeedsButNoAnswerToAQuestion) {
    const std::map<std::string, std::string> texts = {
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
        {"GetNewsEvents", "No news and events data found!"},
    };
    standIn.Reply(R"({"success":true,"statusMessage":"Hello"})");
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        const Seen seen = Ask(row);
        const std::set<std::string> needData = {"GetLaunchData", "RemoveBeneficiary", "WithdrawAmount"};
        if (IsQuestion(row) || needData.contains(row.Name())) {
            EXPECT_FALSE(seen.success);
            continue;
        }
        const auto text = texts.find(row.Name());
        const bool isQuestion = std::string_view(row.request).starts_with("GET ") && *row.result;
        const bool needsData = (isQuestion && !MayLackData(row.Name())) || LeadsOn(row.Name());
        if (text == texts.end() && needsData) {
            EXPECT_FALSE(seen.success || seen.isAnswered);
            EXPECT_EQ(seen.statusMessage, UnreadableText(row.Name()));
            continue;
        }
        EXPECT_TRUE(seen.success);
        if (text != texts.end()) {
            EXPECT_EQ(seen.statusMessage, text->second);
        } else if (seen.result.IsNull()) {
            EXPECT_EQ(seen.statusMessage, *row.result || !*row.text ? "Hello" : row.text);
        }
    }
}

/// Puts something else in the place of the first list, or takes it out. False when there is none.
bool SpoilList(JsonValue& value, const std::optional<JsonValue>& instead) {
    if (value.IsList()) return value = instead.value_or(JsonValue()), true;
    if (!value.IsObject()) return false;
    JsonValue::Object& members = value.EditMembers();
    const auto spoilt = std::find_if(members.begin(), members.end(),
                                     [&](JsonValue::Member& member) { return SpoilList(member.second, instead); });
    if (spoilt == members.end()) return false;
    if (!instead) members.erase(spoilt);
    return true;
}

/// Questions whose answer tells something without its lists, too.
bool TellsMoreThanLists(const std::string& name) {
    return std::set<std::string>{"BuySpinWheel",
                                 "GetEnergyCraftConfig",
                                 "GetFarmDetails",
                                 "GetFishingHistoryData",
                                 "GetFishingLeaderBoardData",
                                 "GetFishingTourLboardDetails",
                                 "GetHVXMiningConfigData",
                                 "GetLaunchData",
                                 "GetSpinWheelAssets",
                                 "GetTaskListContent",
                                 "GetUserProfile"}
        .contains(name);
}

TEST_F(EndpointTest, AListThatHasNotComeIsNotAnEmptyOne) {
    const std::optional<JsonValue> insteadOfAList[] = {std::nullopt, JsonValue(), "none", JsonValue::Object()};
    int questions = 0;
    for (const EndpointRow& row : table) {
        if (!std::string_view(row.request).starts_with("GET ") || TellsMoreThanLists(row.Name())) continue;
        SCOPED_TRACE(row.operation);
        for (const std::optional<JsonValue>& instead : insteadOfAList) {
            JsonValue reply = JsonValue::Parse(row.reply).value();
            if (!SpoilList(reply, instead)) break;
            ++questions;
            standIn.Reply(reply.ToJson());
            const Seen seen = Ask(row);
            EXPECT_TRUE(seen.result.IsNull()) << reply.ToJson();
            const bool saysNothing = !instead || instead->IsNull();
            if (!saysNothing && !MayLackData(row.Name())) EXPECT_FALSE(seen.success) << reply.ToJson();
        }
    }
    EXPECT_GT(questions, 160);
}

TEST_F(EndpointTest, AFewReadTheirDataWhateverTheEnvelopeSays) {
    const std::set<std::string> few = {"GetAppUpdateData", "GetLaunchData", "GetUserProfile",        "GetKYCUrl",
                                       "GetStoreAssets",   "GetGcAssets",   "GetReferralLadderData", "GetGcExtracts",
                                       "GetTutorialLinks"};
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        const std::string refused = ReplaceAll(row.reply, R"("success":true)", R"("success":false)");
        if (refused == row.reply) continue;  // the exchange sends no envelope
        standIn.Reply(refused);
        const Seen seen = Ask(row);
        EXPECT_EQ(seen.success, few.contains(row.Name()));
        EXPECT_EQ(seen.statusMessage, seen.success ? row.text : "The server's text");
        EXPECT_EQ(seen.result.IsNull(), !seen.success);
    }
}

TEST_F(EndpointTest, NoServerAtAllIsAFailureLikeAnyOther) {
    TalkTo(StandIn().Url());
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        const Seen seen = Ask(row);
        EXPECT_FALSE(seen.success);
        if (row.Name() == "WithdrawAmount") {
            EXPECT_EQ(seen.statusMessage, unknownWithdrawal);
        } else if (!IsQuestion(row)) {
            EXPECT_THAT(seen.statusMessage, testing::EndsWith("lease check your network connection."));
        }
    }
    EXPECT_EQ(signOuts + maintenanceScreens, 0);
}

}  // namespace
}  // namespace harvale
