#pragma once
/// One operation, what it must send, and what it must make of a good reply.

#include <optional>
#include <string>
#include <vector>

#include "server/HV_Requests.h"

namespace harvale {

enum class Sender { Player, Device, PlayerAndDevice, None };

/// A response of any type, its result as JSON (null when there is none).
struct Seen : Response {
    JsonValue result;
};

/// How an operation differs from the others.
struct OwnWays {
    bool reactsToErrors = true;  ///< an HTTP error may end the session or bring the maintenance screen
    bool endsSession = true;     ///< so may an envelope that says "not logged in"
    bool readsEnvelope = true;
    bool trustsData = false;          ///< whatever the envelope says
    std::optional<bool> needsData;    ///< otherwise questions do, and deeds don't
    bool tellsMoreThanLists = false;  ///< an answer without its list is one all the same
    bool mayBeDone = false;           ///< after an error of the server's, too
    const char* refusal = nullptr;    ///< the text of a refusal without words
    const char* unreadable = "Server not reachable. Please try again.";
    const char* withoutData = nullptr;  ///< the text of a success that brings none
};

struct EndpointRow {
    const char* operation;
    Task<Seen> (*ask)(HV_Requests& requests);
    const char* request;  ///< verb, path and query
    Sender sender;
    const char* body;  ///< a "*" stands for a cipher text
    std::string reply;
    const char* text;    ///< "" = the server's own
    const char* result;  ///< members that the result must have, as JSON; "" = no result
    OwnWays own = {};

    std::string Name() const {
        const std::string_view call = operation;
        return std::string(call.substr(0, call.find('(')));
    }
    /// With the verb GET.
    bool IsQuestion() const { return std::string_view(request).starts_with("GET "); }
    /// Its answer is yes or no.
    bool IsYesOrNo() const { return Name().starts_with("Validate"); }
};

std::vector<EndpointRow> AccountRows();
std::vector<EndpointRow> EconomyRows();
std::vector<EndpointRow> FarmRows();
std::vector<EndpointRow> GameRows();

inline std::vector<EndpointRow> AllRows() {
    std::vector<EndpointRow> all;
    for (auto* rows : {AccountRows, EconomyRows, FarmRows, GameRows}) {
        for (EndpointRow& row : rows()) all.push_back(std::move(row));
    }
    return all;
}

// --- For the files with the rows -------------------------------------------------------------------------------------

/// A reply that says yes and brings these data.
inline std::string Data(const std::string& data = "{}") {
    return R"({"success":true,"statusMessage":"The server's text","statusCode":200,"data":)" + data + "}";
}

inline Task<Seen> See(Task<Response> task) {
    const Response response = co_await task;
    co_return Seen{response, {}};
}

/// For the questions whose answer is yes or no.
inline Task<Seen> See(Task<bool> task) {
    const bool answer = co_await task;
    co_return Seen{answer ? Response::Success("yes") : Response::Failure("no"), {}};
}

template <class T>
Task<Seen> See(Task<ResponseOf<T>> task) {
    const ResponseOf<T> response = co_await task;
    co_return Seen{response, response.result ? Encode(*response.result) : JsonValue()};
}

#define ASK(...) #__VA_ARGS__, [](HV_Requests& requests) { return See(requests.__VA_ARGS__); }

}  // namespace harvale
