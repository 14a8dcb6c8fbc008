#include "server/ServerCall.h"

#include "engine/base/Log.h"
#include "engine/host/Services.h"
#include "engine/net/HttpClient.h"
#include "engine/text/Text.h"
#include "server/ReplyCheck.h"
#include "server/Session.h"
#include "server/WalletErrors.h"

namespace harvale {
namespace {

constexpr double requestTimeOut = 60;

HttpRequest WithForm(HttpVerb verb, std::string url, const RequestFields& form) {
    TextPairs fields;
    for (const RequestField& field : form) fields.emplace_back(field.name, field.value.text);
    HttpRequest request{verb, std::move(url)};
    request.SetForm(fields);
    return request;
}

HttpRequest WithJson(HttpVerb verb, std::string url, std::string json) {
    HttpRequest request{verb, std::move(url)};
    request.body = std::move(json);
    request.contentType = "application/json";
    return request;
}

bool Decode(JsonValue& payload, Decoder decoder, PayloadPlace& place) {
    if (decoder == Decoder::Raw) {
        *static_cast<JsonValue*>(place.target) = std::move(payload);
        return true;
    }
    if (decoder == Decoder::Text) {
        *static_cast<std::string*>(place.target) = payload.Text();
        return true;
    }
    return ReadDocument(place.target, *place.type, payload, RulesOf(decoder));
}

bool IsMissing(const JsonValue* value) {
    return !value || value->IsNull();
}

/// Name of the list that the payload must have; "" for none.
std::string_view ListOf(const CallRules& rules, const FieldType& type) {
    const RecordInfo* record = type.Record();
    if (!rules.list.empty() || !record || record->base || record->fields.size() != 1) return rules.list;
    const FieldInfo& onlyField = record->fields[0];
    return onlyField.type->EntryType() ? onlyField.name : "";
}

/// Type of the entries in the list `listName`, or null. Without a name, the payload itself is the list.
const FieldType* EntryTypeOf(const FieldType& payload, std::string_view listName) {
    const RecordInfo* record = payload.Record();
    const FieldInfo* list = record ? record->Find(listName) : nullptr;
    return list ? list->type->EntryType() : payload.EntryType();
}

/// True when all entries are objects or null: others would be dropped silently, and objects of the farm with them.
bool HoldsOnlyRecords(const JsonValue& list) {
    return std::ranges::all_of(list.Items(), [](const JsonValue& entry) { return entry.IsObject() || entry.IsNull(); });
}

/// Reads one reply whose body is JSON.
class BodyReader {
public:
    BodyReader(const SentCall& call, JsonValue& document, const std::string& refusal)
        : call(call),
          rules(call.rules),
          document(document),
          refusal(refusal),
          response(DecodeMapping<Response>(document).value_or(Response())) {}

    /// None when the reply lacks data that the call needs.
    std::optional<Response> Read(PayloadPlace* place) {
        if (!response.success && !response.isLoggedIn && rules.endsSession) {
            playerTokenExpired(call.token);
            return response;
        }
        if (!response.success && !(rules.dataMeanSuccess && MayHoldData())) return Refuse();
        if (!place) return Accept(document);
        JsonValue* payload = FindMember(document, rules.payload);
        if (place->type->EntryType() && rules.list.empty() && !rules.payload.empty()) ReadNull(payload);
        place->isFilled = !IsMissing(payload) && ReadPayload(*payload, *place);
        return place->isFilled ? Accept(*payload) : AcceptWithout(payload, *place->type);
    }

private:
    /// False when the body is an error envelope in place of the bare payload.
    bool MayHoldData() const { return !rules.payload.empty() || !document.Find("success"); }

    /// Turns null into an empty list: some servers send null for it. Not for calls that may succeed without data.
    void ReadNull(JsonValue* list) const {
        const bool mayBeList = rules.mayBeNull && call.needsData && rules.missingPayload.empty();
        if (mayBeList && list && list->IsNull()) list->EditItems();
    }

    bool ReadPayload(JsonValue& payload, PayloadPlace& place) {
        if (!rules.needs.empty() && !payload.Find(rules.needs)) return false;
        if (rules.prepare) rules.prepare(payload);
        const std::string_view listName = ListOf(rules, *place.type);
        JsonValue* list = FindMember(payload, listName);
        if (!listName.empty()) ReadNull(list);
        if (!listName.empty() && !(list && list->IsList())) return false;
        const FieldType* entry = EntryTypeOf(*place.type, listName);
        if (entry && entry->Record() && !HoldsOnlyRecords(*list)) return false;
        return Decode(place.type->EntryType() ? *list : payload, rules.decoder, place);
    }

    Response Accept(const JsonValue& payload) {
        if (!rules.replyLog.empty()) Log::Plain("{}{}", rules.replyLog, payload.ToJson());
        response.success = true;
        if (!rules.success.empty()) response.statusMessage = rules.success;
        return response;
    }

    Response Refuse() {
        if (!rules.refusedLog.empty()) Log::Error("{}", rules.refusedLog);
        if (response.statusMessage.empty()) response.statusMessage = refusal;
        return response;
    }

    std::optional<Response> AcceptWithout(JsonValue* payload, const FieldType& type) {
        if (!response.success && document.Find("success")) return Refuse();
        if (!rules.missingPayload.empty() && IsNothing(payload, ListOf(rules, type))) {
            response.success = true;
            response.statusMessage = rules.missingPayload;
            return response;
        }
        Log::Error("{}there is no usable \"{}\" in it\n{}", rules.unreadableLog, rules.payload, call.url);
        if (!response.success || call.needsData) return std::nullopt;
        return response;
    }

    /// True when the payload or its list is missing or null. A value of the wrong type is an error.
    static bool IsNothing(JsonValue* payload, std::string_view listName) {
        if (IsMissing(payload)) return true;
        return !listName.empty() && payload->IsObject() && IsMissing(FindMember(*payload, listName));
    }

    const SentCall& call;
    const CallRules& rules;
    JsonValue& document;
    const std::string& refusal;  // message when the server gives no reason
    Response response;
};

/// True when the request has succeeded, so that its body can be read. If not, the response tells why.
bool PassesCheck(const SentCall& call, const HttpReply& reply, Response& response) {
    const bool isSignIn = !call.rules.signInFailure.empty();
    if (!isSignIn && call.rules.check != ReplyCheck::EnvelopeOnly) {
        return isResponseOk(response, reply, call.url, call.token);
    }
    if (reply.IsSuccess()) return true;
    if (isSignIn) Log::Error("{}", reply.error);
    const std::string text = isSignIn ? call.rules.signInFailure : FailureText(reply);
    if (!text.empty()) response.statusMessage = text;
    return false;
}

std::optional<Response> ReadBody(const SentCall& call, const HttpReply& reply, PayloadPlace* payload) {
    std::string problem = "it is no object";
    std::optional<JsonValue> document = JsonValue::Parse(reply.body, &problem);
    if (document && (document->IsObject() || call.rules.dataMeanSuccess)) {
        return BodyReader(call, *document, call.rules.refusal).Read(payload);
    }
    Log::Error("{}{}\n{}", call.rules.unreadableLog, problem, call.url);
    return std::nullopt;
}

/// The server's own answer in a failed request's body. None if the body has none, or the rules ignore it.
std::optional<Response> ReadFailure(const SentCall& call, const HttpReply& reply, const Response& failure,
                                    PayloadPlace* payload) {
    if (call.rules.check == ReplyCheck::Full && !call.rules.hasErrorCodes) return std::nullopt;
    std::optional<JsonValue> document = JsonValue::Parse(reply.body);
    if (!document) return std::nullopt;
    if (call.rules.check != ReplyCheck::Full) {
        if (!document->Find("success") && !document->Find("data")) return std::nullopt;
        return BodyReader(call, *document, failure.statusMessage).Read(payload);
    }
    Response response = failure;
    response.statusMessage = WalletErrorIn(*document);
    if (response.statusMessage.empty()) return std::nullopt;
    return response;
}

}  // namespace

JsonValue* FindMember(JsonValue& document, std::string_view path) {
    JsonValue* value = &document;
    if (path.empty()) return value;
    for (const std::string_view name : Split(path, '.')) {
        if (!value->IsObject()) return nullptr;
        JsonValue::Object& members = value->EditMembers();
        const auto member =
            std::find_if(members.begin(), members.end(), [&](const auto& m) { return m.first == name; });
        if (member == members.end()) return nullptr;
        value = &member->second;
    }
    return value;
}

const ReadRules& RulesOf(Decoder decoder) {
    return decoder == Decoder::Full ? fullRules : mappingRules;
}

HttpRequest Get(std::string url) {
    return {HttpVerb::Get, std::move(url)};
}
HttpRequest Delete(std::string url) {
    return {HttpVerb::Delete, std::move(url)};
}
HttpRequest Post(std::string url, const RequestFields& form) {
    return WithForm(HttpVerb::Post, std::move(url), form);
}
HttpRequest Put(std::string url, const RequestFields& form) {
    return WithForm(HttpVerb::Put, std::move(url), form);
}
HttpRequest Patch(std::string url, const RequestFields& form) {
    return WithForm(HttpVerb::Patch, std::move(url), form);
}
HttpRequest PostJson(std::string url, std::string json) {
    return WithJson(HttpVerb::Post, std::move(url), std::move(json));
}
HttpRequest PutJson(std::string url, std::string json) {
    return WithJson(HttpVerb::Put, std::move(url), std::move(json));
}

SentCall Prepare(HttpRequest& request, CallRules rules) {
    const bool needsData = rules.needsData.value_or(request.verb == HttpVerb::Get);
    SentCall call{std::move(rules), request.url, SessionToken(), needsData};
    if (call.rules.auth == Auth::Player) request.headers.emplace_back("Authorization", "Bearer " + call.token);
    if (call.rules.auth == Auth::Device) request.headers = DeviceHeaders();
    request.timeoutSeconds = call.rules.signInFailure.empty() ? requestTimeOut : 0;
    return call;
}

Task<HttpReply> Send(HttpRequest request) {
    const Promised<HttpReply> arrival;
    Services::Http().Send(std::move(request), [arrival](const HttpReply& reply) { arrival.Complete(reply); });
    HttpReply reply = co_await arrival;
    co_return reply;
}

Response ReadReply(const SentCall& call, const HttpReply& reply, PayloadPlace* payload) {
    // Drops the reply when the player was signed out, or the session has changed since: it isn't for the next player.
    const bool wasSignedOut = call.rules.auth == Auth::Player && call.token.empty();
    if (wasSignedOut || (call.rules.auth != Auth::None && call.token != SessionToken())) return {.isLoggedIn = false};
    Response failure = Response::Unanswered(call.rules.unreadable);
    const bool isThrough = PassesCheck(call, reply, failure);
    const auto word = isThrough ? ReadBody(call, reply, payload) : ReadFailure(call, reply, failure, payload);
    Response response = word.value_or(failure);
    // Without a readable reply or a 4xx, the server may have carried out the request.
    response.isAnswered = word || (reply.status >= 400 && reply.status < 500);
    response.isRefused = word && !word->success;
    return response;
}

Task<Response> Ask(HttpRequest request, CallRules rules) {
    const SentCall call = Prepare(request, std::move(rules));
    const HttpReply reply = co_await Send(std::move(request));
    co_return ReadReply(call, reply, nullptr);
}

}  // namespace harvale
