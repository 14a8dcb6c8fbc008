#pragma once
/// What testers ask to go wrong: replies held back, late, refused, spoilt or broken off.

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <list>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "localserver/web/HttpServer.h"

namespace localserver {

struct Fault {
    enum class Kind {
        Hold,        ///< the request is done, its reply waits for `Release`
        Delay,       ///< the request is done, its reply comes `milliseconds` later
        Status,      ///< nothing is done, the reply has this HTTP status
        Drop,        ///< nothing is done, the connection breaks
        DropReply,   ///< the request is done, but the connection breaks instead of a reply
        Html,        ///< the request is done, but the reply is a web page with status 200
        BrokenJson,  ///< the request is done, but half of the reply is missing
        Empty,       ///< the request is done, but the reply has no body
        Body         ///< nothing is done, the reply has this `body` and `status`
    };

    /// "api/v1/game/farm" means every verb, "PUT api/v1/game/farm" only that one. A "*" stands for anything; a pattern
    /// with a "?" is compared with the query, too.
    std::string path;
    Kind kind = Kind::Status;  ///< every kind refuses a WebSocket
    int times = 1;             ///< 0 goes on until `Clear`, a `Hold` also until `Release`
    int milliseconds = 0;
    int status = 0;  ///< 0 means 500 for `Status` and 200 for `Body`
    std::string body;
    int rarity = 1;  ///< 20 means that only every twentieth request to that path meets the fault
    int passed = 0;  ///< matching requests so far, counted by `Faults`
};

bool Matches(std::string_view pattern, const HttpRequest& request);

class Faults {
public:
    void Add(Fault fault);
    void Clear();
    /// Lets held replies go, and no longer holds new ones of that pattern.
    void Release(const std::string& pattern);
    /// Waits until this many replies are held. False on timeout.
    [[nodiscard]] bool WaitForHeld(const std::string& pattern, int count, std::chrono::milliseconds longest);

    /// Counts the requests that are kept waiting on purpose, without those that were released.
    int RepliesHeldBack();

    bool Concern(const HttpRequest& request);
    /// Finds the fault for this request and uses it up once. A `Hold` counts from here on, so that a `Release` before
    /// the reply is ready isn't lost.
    std::optional<Fault> Take(const HttpRequest& request);
    /// Answers a request by `answer`, changed or replaced as its fault says.
    template <class AnswerIt>
    HttpReply Apply(const std::optional<Fault>& fault, const HttpRequest& request, const AnswerIt& answer) {
        if (!fault) return answer();
        if (fault->kind == Fault::Kind::Status) return {fault->status ? fault->status : 500, "", "text/plain"};
        if (fault->kind == Fault::Kind::Body) return {fault->status ? fault->status : 200, fault->body};
        if (fault->kind == Fault::Kind::Drop) return {.isCutOff = true};
        return Spoil(*fault, request, answer());
    }

private:
    struct Held {
        const HttpRequest* request;
        bool isAnswered = false;
        bool isFree = false;
    };

    HttpReply Spoil(const Fault& fault, const HttpRequest& request, HttpReply reply);
    void WaitForRelease(const HttpRequest& request);

    std::mutex mutex_;
    std::condition_variable changed_;
    std::vector<Fault> faults_;
    std::list<Held> held_;
    std::atomic<int> delayed_ = 0;
};

}  // namespace localserver
