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

constexpr double REQUEST_TIME_OUT = 60;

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

/// One reply with a body that is JSON.
class BodyReader {
public:
    BodyReader(const SentCall& call, JsonValue& document)
        : call(call),
          rules(call.rules),
          document(document),
          response(DecodeMapping<Response>(document).value_or(Response())) {}

    Response Read(PayloadPlace* place) {
        if (!response.success && !response.isLoggedIn && rules.endsSession) {
            playerTokenExpired(call.token);
            return response;
        }
        if (!response.success && !(rules.dataMeanSuccess && MayHoldData())) return Refuse();
        if (!place) return Accept(document);
        JsonValue* payload = FindMember(document, rules.payload);
        if (payload && !payload->IsNull()) place->isFilled = ReadPayload(*payload, *place);
        return place->isFilled ? Accept(*payload) : AcceptWithoutPayload();
    }

private:
    /// Where the whole body is the payload, an envelope that says no is none.
    bool MayHoldData() const { return !rules.payload.empty() || !document.Find("success"); }

    bool ReadPayload(JsonValue& payload, PayloadPlace& place) {
        if (!rules.needs.empty() && !payload.Find(rules.needs)) return false;
        if (rules.prepare) rules.prepare(payload);
        if (rules.list.empty()) return Decode(payload, rules.decoder, place);
        if (!payload.IsObject()) return false;
        JsonValue* entries = FindMember(payload, rules.list);
        return !entries || entries->IsNull() || Decode(*entries, rules.decoder, place);
    }

    Response Accept(const JsonValue& payload) {
        if (!rules.replyLog.empty()) Log::Plain("{}{}", rules.replyLog, payload.ToJson());
        response.success = true;
        if (!rules.success.empty()) response.statusMessage = rules.success;
        return response;
    }

    Response Refuse() {
        if (!rules.refusedLog.empty()) Log::Error("{}", rules.refusedLog);
        return response;
    }

    Response AcceptWithoutPayload() {
        const bool isRefused = !response.success && document.Find("success");
        if (isRefused && !response.statusMessage.empty()) return response;
        if (!isRefused && !rules.missingPayload.empty()) {
            response.success = true;
            response.statusMessage = rules.missingPayload;
            return response;
        }
        Log::Error("{}there is no usable \"{}\" in it\n{}", rules.unreadableLog, rules.payload, call.url);
        if (!response.success || call.needsData) response = Response::Unanswered(rules.unreadable);
        return response;
    }

    const SentCall& call;
    const CallRules& rules;
    JsonValue& document;
    Response response;
};

/// Whether the body is worth reading. If not, the response tells why.
bool PassesCheck(const SentCall& call, const HttpReply& reply, Response& response) {
    if (!call.rules.signInFailure.empty()) {
        if (reply.IsSuccess()) return true;
        Log::Error("{}", reply.error);
        response = Response::Failure(call.rules.signInFailure);
        return false;
    }
    if (call.rules.check != ReplyCheck::EnvelopeOnly) return isResponseOk(response, reply, call.url, call.token);
    if (reply.IsSuccess()) return true;
    const std::string text = FailureText(reply);
    response = Response::Failure(text.empty() ? call.rules.unreadable : text);
    response.isAnswered = IsAnswered(reply);
    return false;
}

bool HoldsAnswer(const JsonValue& document) {
    return document.Find("success") || document.Find("data");
}

Response ReadFailure(const SentCall& call, const HttpReply& reply, Response response, PayloadPlace* payload) {
    if (call.rules.check == ReplyCheck::Full && !call.rules.hasErrorCodes) return response;
    std::optional<JsonValue> document = JsonValue::Parse(reply.body);
    if (!document) return response;
    if (call.rules.check != ReplyCheck::Full) {
        return HoldsAnswer(*document) ? BodyReader(call, *document).Read(payload) : response;
    }
    const std::string reason = WalletErrorIn(*document);
    if (!reason.empty()) {
        response.statusMessage = reason;
        response.isAnswered = true;
    }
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
    static constexpr ReadRules mapping{.plainFieldsOnly = true};
    static constexpr ReadRules full{.ignoreCase = true, .failOnWrongKind = true, .emptyMissing = true};
    return decoder == Decoder::Full ? full : mapping;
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
    request.timeoutSeconds = call.rules.signInFailure.empty() ? REQUEST_TIME_OUT : 0;
    return call;
}

Task<HttpReply> Send(HttpRequest request) {
    const Promised<HttpReply> arrival;
    Services::Http().Send(std::move(request), [arrival](const HttpReply& reply) { arrival.Complete(reply); });
    HttpReply reply = co_await arrival;
    co_return reply;
}

Response ReadReply(const SentCall& call, const HttpReply& reply, PayloadPlace* payload) {
    // Who asked has signed out meanwhile. Nothing in the reply is for the next player.
    if (call.rules.auth == Auth::Player && call.token != SessionToken()) return {.isLoggedIn = false};
    Response response;
    if (!PassesCheck(call, reply, response)) return ReadFailure(call, reply, std::move(response), payload);
    std::string problem = "it is no object";
    std::optional<JsonValue> document = JsonValue::Parse(reply.body, &problem);
    if (document && (document->IsObject() || call.rules.dataMeanSuccess)) {
        return BodyReader(call, *document).Read(payload);
    }
    Log::Error("{}{}\n{}", call.rules.unreadableLog, problem, call.url);
    return Response::Unanswered(call.rules.unreadable);
}

Task<Response> Ask(HttpRequest request, CallRules rules) {
    const SentCall call = Prepare(request, std::move(rules));
    const HttpReply reply = co_await Send(std::move(request));
    co_return ReadReply(call, reply, nullptr);
}

}  // namespace harvale
