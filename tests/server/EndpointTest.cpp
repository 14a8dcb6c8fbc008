// Runs every operation of `HV_Requests` against a server with prepared replies: each must send the right request, read
// a good reply, and return a response after every failure.

#include <gmock/gmock.h>

#include <set>

#include "EndpointCheck.h"
#include "ServerTest.h"
#include "engine/text/Text.h"
#include "localserver/game/Endpoints.h"

namespace harvale {
namespace {

/// True if `value` has everything that `wanted` has, at every depth.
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
    EndpointTest() { TalkTo(fakeServer.Url()); }

    Seen Ask(const EndpointRow& row) {
        settings.SetText("token", "secret");
        return Wait(row.ask(*requests()));
    }

    FakeServer fakeServer;
    const std::vector<EndpointRow> table = AllRows();
};

TEST_F(EndpointTest, EachSendsItsRequestAndReadsItsReply) {
    std::set<const localserver::Endpoint*> asked;
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        const bool asksTwice = std::string_view(row.request).starts_with("DELETE ");  // then reloads the list
        fakeServer.Reply(asksTwice ? "" : row.reply, asksTwice ? 204 : 200);
        fakeServer.ThenReply(row.reply);
        const Seen seen = Ask(row);

        const auto sent = fakeServer.TakeRequests();
        ASSERT_EQ(sent.size(), asksTwice ? 2U : 1U);
        ExpectRequest(sent[0], row, "secret");
        asked.insert(localserver::FindEndpoint(sent[0]));

        EXPECT_TRUE(seen.success);
        EXPECT_EQ(seen.statusMessage, *row.text ? row.text : "The server's text");
        const JsonValue wanted = JsonValue::Parse(*row.result ? row.result : "null").value();
        EXPECT_TRUE(Covers(seen.result, wanted)) << seen.result.ToJson();
    }
    EXPECT_EQ(signOuts + maintenanceScreens, 0);
    EXPECT_FALSE(asked.contains(nullptr)) << "the server lacks one";
    for (const localserver::Endpoint& endpoint : localserver::Endpoints()) {
        EXPECT_TRUE(asked.contains(&endpoint)) << "nobody asks for " << endpoint.verb << " " << endpoint.path;
    }
}

/// A faulty reply, and the response that nearly all operations return for it.
struct Failure {
    int status;
    const char* body;
    const char* text;
    int signOuts = 0, maintenanceScreens = 0;
};

constexpr const char* unreadable = OwnWays().unreadable;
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

std::string TextFor(const EndpointRow& row, const Failure& failure) {
    if (row.IsYesOrNo()) return "no";
    if (failure.status >= 500 && row.own.mayBeDone) return row.own.unreadable;
    if (failure.status >= 400) return failure.text;
    const std::string_view body = failure.body;
    const bool isHeard = row.own.readsEnvelope || (row.own.endsSession && body.find("isLoggedIn") != body.npos);
    if (!isHeard || !body.starts_with(R"({"success":false)")) return row.own.unreadable;
    return failure.text == unreadable && row.own.refusal ? row.own.refusal : failure.text;
}

TEST_F(EndpointTest, EveryFailureEndsWithAResponse) {
    for (const Failure& failure : failures) {
        fakeServer.Reply(failure.body, failure.status);
        for (const EndpointRow& row : table) {
            SCOPED_TRACE(fmt::format("{} for {} \"{}\"", row.operation, failure.status, failure.body));
            signOuts = maintenanceScreens = 0;
            const Seen seen = Ask(row);

            EXPECT_FALSE(seen.success);
            EXPECT_TRUE(seen.result.IsNull());
            if (failure.status >= 400 && (!row.own.reactsToErrors || row.sender == Sender::Device)) {
                EXPECT_NE(seen.statusMessage, "");
                EXPECT_EQ(signOuts + maintenanceScreens, 0);
                continue;
            }
            EXPECT_EQ(seen.statusMessage, TextFor(row, failure));
            EXPECT_EQ(signOuts, failure.signOuts);
            EXPECT_EQ(maintenanceScreens, failure.maintenanceScreens);
            EXPECT_EQ(seen.statusCode, failure.status >= 400 && !row.IsYesOrNo() ? failure.status : 0);
        }
    }
}

TEST_F(EndpointTest, AnEnvelopeEndsTheSessionWhereTheServerMayDoSo) {
    constexpr Failure signedOut{200, R"({"success":false,"statusMessage":"Signed out","isLoggedIn":false})",
                                "Signed out"};
    fakeServer.Reply(signedOut.body);
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        signOuts = 0;
        const Seen seen = Ask(row);
        EXPECT_FALSE(seen.success);
        EXPECT_EQ(seen.statusMessage, TextFor(row, signedOut));
        EXPECT_EQ(signOuts, row.own.endsSession ? 1 : 0);
    }
}

TEST_F(EndpointTest, ASuccessWithoutDataIsOneForActionsButNoAnswerToAQuestion) {
    fakeServer.Reply(R"({"success":true,"statusMessage":"Hello"})");
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        const Seen seen = Ask(row);
        const bool needsData = row.own.needsData.value_or(row.IsYesOrNo() || (row.IsQuestion() && *row.result));
        if (needsData && !row.own.withoutData) {
            EXPECT_FALSE(seen.success);
            EXPECT_FALSE(seen.isAnswered && row.own.readsEnvelope && !row.IsYesOrNo());
            EXPECT_EQ(seen.statusMessage, row.IsYesOrNo() ? "no" : row.own.unreadable);
            continue;
        }
        EXPECT_TRUE(seen.success);
        if (row.own.withoutData) {
            EXPECT_EQ(seen.statusMessage, row.own.withoutData);
        } else if (seen.result.IsNull()) {
            EXPECT_EQ(seen.statusMessage, *row.result || !*row.text ? "Hello" : row.text);
        }
    }
}

/// Replaces the first list in `value`, or removes it if there is no `instead`. False when there is no list.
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

TEST_F(EndpointTest, AListThatHasNotComeIsNotAnEmptyOne) {
    const std::optional<JsonValue> insteadOfAList[] = {std::nullopt, "none", JsonValue::Object(),
                                                       JsonValue::List{"none"}};
    int questions = 0;
    for (const EndpointRow& row : table) {
        if (!row.IsQuestion() || row.own.tellsMoreThanLists) continue;
        SCOPED_TRACE(row.operation);
        for (const std::optional<JsonValue>& instead : insteadOfAList) {
            JsonValue reply = JsonValue::Parse(row.reply).value();
            if (!SpoilList(reply, instead)) break;
            ++questions;
            fakeServer.Reply(reply.ToJson());
            const Seen seen = Ask(row);
            EXPECT_TRUE(seen.result.IsNull()) << reply.ToJson();
            if (!instead && row.own.withoutData) EXPECT_EQ(seen.statusMessage, row.own.withoutData);
            if (instead && row.own.needsData.value_or(true)) EXPECT_FALSE(seen.success) << reply.ToJson();
        }
    }
    EXPECT_GT(questions, 120);
}

TEST_F(EndpointTest, NullIsAnEmptyListUnlessTheFarmWouldLookEmpty) {
    const std::set<std::string_view> needed = {"GetPlayerSettings()", "GetObjectsList()", "GetObjPositions()",
                                               "GetGameAssets()"};
    for (const EndpointRow& row : table) {
        JsonValue reply = JsonValue::Parse(row.reply).value();
        const bool isList = !reply.IsList() && SpoilList(reply, JsonValue());
        if (!row.IsQuestion() || row.own.tellsMoreThanLists || !isList) continue;
        SCOPED_TRACE(row.operation);
        fakeServer.Reply(reply.ToJson());
        const Seen seen = Ask(row);
        EXPECT_EQ(seen.success, !needed.contains(row.operation));
        if (row.own.withoutData) EXPECT_EQ(seen.statusMessage, row.own.withoutData);
    }
}

TEST_F(EndpointTest, AFewReadTheirDataWhateverTheEnvelopeSays) {
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        const std::string refused = ReplaceAll(row.reply, R"("success":true)", R"("success":false)");
        if (refused == row.reply) continue;  // replies of the exchange have no envelope
        fakeServer.Reply(refused);
        const Seen seen = Ask(row);
        EXPECT_EQ(seen.success, row.own.trustsData);
        EXPECT_EQ(seen.statusMessage, seen.success ? row.text : "The server's text");
        EXPECT_EQ(seen.result.IsNull(), !seen.success);
    }
}

TEST_F(EndpointTest, NoServerAtAllIsAFailureLikeAnyOther) {
    TalkTo(FakeServer().Url());
    for (const EndpointRow& row : table) {
        SCOPED_TRACE(row.operation);
        const Seen seen = Ask(row);
        EXPECT_FALSE(seen.success);
        if (row.own.mayBeDone) {
            EXPECT_EQ(seen.statusMessage, row.own.unreadable);
        } else if (!row.IsYesOrNo()) {
            EXPECT_THAT(seen.statusMessage, testing::EndsWith("lease check your network connection."));
        }
    }
    EXPECT_EQ(signOuts + maintenanceScreens, 0);
}

}  // namespace
}  // namespace harvale
