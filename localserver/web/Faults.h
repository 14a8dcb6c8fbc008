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
        Lose,        ///< the request is done, but the connection breaks instead of a reply
        Html,        ///< the request is done, but the reply is a web page with status 200
        BrokenJson,  ///< the request is done, but half of the reply is missing
        Empty,       ///< the request is done, but the reply has no body
        Body         ///< nothing is done, the reply has this `body` and `status`
    };

    /// "api/v1/game/farm" means every verb, "PUT api/v1/game/farm" only that one. A "*" stands for anything; a pattern
    /// with a "?" is compared with the query, too.
    std::string path;
    Kind kind = Kind::Status;  ///< whatever it is, a WebSocket that meets it is refused
    int times = 1;             ///< 0 goes on until `Clear`
    int milliseconds = 0;
    int status = 0;  ///< 0 means 500 for `Status` and 200 for `Body`
    std::string body;
    int rarity = 1;  ///< 20 means that it meets every twentieth request of that path
    int passed = 0;  ///< counted by `Faults`
};

bool Matches(std::string_view pattern, const HttpRequest& request);

class Faults {
public:
    void Add(Fault fault);
    void Clear();
    /// Lets held replies go, and no longer holds new ones of that pattern.
    void Release(const std::string& pattern);
    /// Waits until that many replies are held. False when the time is over.
    [[nodiscard]] bool WaitForHeld(const std::string& pattern, int count, std::chrono::milliseconds longest);

    /// How many requests are kept waiting on purpose. One that was released no longer counts.
    int RepliesHeldBack();

    bool Concern(const HttpRequest& request);
    /// The fault that this request meets, which is then used up once. A reply counts among the held ones from here on,
    /// so that whoever releases it before it is ready releases it all the same.
    std::optional<Fault> Take(const HttpRequest& request);
    /// Answers a request with `answer`, as far as its fault lets it.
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
