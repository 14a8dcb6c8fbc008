#pragma once
/// A game server for one machine: the game's endpoints over real HTTP and WebSocket on the loopback address, with farms
/// that change as time passes. Tests start one in their own process and tell it what shall go wrong.

#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "localserver/game/World.h"
#include "localserver/web/Faults.h"

namespace localserver {

struct Options {
    uint16_t port = 0;                ///< 0 takes the one that the database remembers, else a free one
    std::string databasePath;         ///< "" keeps everything in memory
    std::string farm = "sunny_acre";  ///< the farm to start with: a file of data/ ("full_farm"), or a path to one
    bool hasTestDoor = false;         ///< lets tests use faults, records and the clock over HTTP, below "_test/"
    bool recordsRequests = true;
    bool isForOwnUser = false;                      ///< refuses programs of other accounts of this machine
    std::chrono::milliseconds priceInterval{3000};  ///< between two messages of the price stream; 0 sends none
    std::function<void(const Mail&)> onMail;        ///< called for each e-mail, on a thread of the server
    std::string time;              ///< stops the server's clock at "2024-05-01 10:00:00"; "" lets it run
    std::optional<uint32_t> seed;  ///< seed of the random numbers; without one, they differ at each start

    /// Begins each run on the same Wednesday morning, with the same random numbers. Sends prices only when told to.
    static Options ForTests(std::string farm = "sunny_acre");
};

struct Session {
    std::string token;
    std::string uid;
    int64_t playerId = 0;
    bool hasGuests = false;  ///< true once any other account has signed in
};

struct RecordedRequest {
    std::string verb;
    std::string path;  ///< with its query
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
};

class LocalServer {
public:
    explicit LocalServer(Options options = {});
    ~LocalServer();

    /// Throws std::runtime_error with a sentence when the port, the database or the farm file can't be had.
    void Start();
    /// Breaks off all connections. What players have done is kept in the database file.
    void Stop();

    std::string Url() const;  ///< "http://127.0.0.1:8080/"

    /// A session of the account that the farm belongs to, so that a first start needs no sign-in. It stays the same
    /// until it ends. Empty once the player has deleted that account.
    Session OwnSession();
    /// The public RSA key with which clients encrypt scores, in PEM form.
    std::string PublicKey();
    /// The phrase with which clients encrypt their session for the pages that they open.
    std::string PassPhrase() const;
    /// The game's name at the push service.
    std::string PushAppId() const;

    // ---- For tests. After `Start`, all of it may be called from any thread. ----

    /// Stops the clock at a moment such as "2024-05-01 10:00:00".
    void SetTime(const std::string& time);
    void AdvanceTime(std::chrono::seconds step);
    /// Seconds since 1970, in GMT.
    int64_t Now() const;

    // These functions choose what happens to the next request to a path, or to the next `times`; 0 means all until
    // `ClearFaults`, or until `Release` for held ones. "api/v1/x" means every verb, "PUT api/v1/x" only that one, and a
    // "*" stands for anything.

    /// The request is carried out, but its reply waits for `Release`.
    void Hold(const std::string& path, int times = 1);
    /// The request is not carried out, and the reply tells the player `text`.
    void Refuse(const std::string& path, const std::string& text, int times = 1);
    /// The request is not carried out, and the reply carries `data`, written as JSON.
    void Answer(const std::string& path, const std::string& data, int times = 1);
    /// The request is not carried out, and the reply has this HTTP status.
    void Fail(const std::string& path, int status = 500, int times = 1);
    /// The request is not carried out, and the connection breaks.
    void Drop(const std::string& path, int times = 1);
    /// The request is carried out, but the connection breaks instead of a reply.
    void DropReply(const std::string& path, int times = 1);
    /// Adds a fault of any kind.
    void AddFault(Fault fault);
    void Release(const std::string& path);
    void ClearFaults();
    [[nodiscard]] bool WaitForHeld(const std::string& path, int count = 1,
                                   std::chrono::milliseconds longest = std::chrono::seconds(10));

    std::vector<RecordedRequest> Requests() const;
    int CountRequests(const std::string& path) const;
    /// How many replies are late or wait for `Release`. All others come as fast as the machine can make them.
    int RepliesHeldBack() const;

    /// Waits until that many requests have come. False on timeout.
    [[nodiscard]] bool WaitForRequests(const std::string& path, int count = 1,
                                       std::chrono::milliseconds longest = std::chrono::seconds(10));
    void ForgetRequests();

    std::vector<Mail> Mails() const;
    /// The code of the last mail to that address; "" when there is none.
    std::string LastCode(const std::string& email) const;

    /// Balance of the account that the farm belongs to.
    double Balance(const std::string& asset);
    void SetBalance(const std::string& asset, double amount);
    /// True, as at the start: the game takes the farm's player for one with two-factor sign-in, and his password alone
    /// signs him in. False: he needs a mailed code, too, and the game reminds him to turn on two-factor sign-in.
    void SetTwoFactor(bool isOn);

    /// The devices on which the account with this e-mail wants notices: "subscription", "externalUserId", and "tags" by
    /// their names.
    Json PushDevices(const std::string& email);

    /// Sends the present prices to all price streams at once.
    void SendPrices();
    /// Sends the tester's own message to all price streams.
    void SendPrices(const std::string& message);
    /// Breaks all streams without a close frame. To refuse new ones, add a fault for "api/v2/ranger/private".
    void BreakStreams();
    /// Waits until that many price and balance streams are open.
    [[nodiscard]] bool WaitForStreams(int count, std::chrono::milliseconds longest = std::chrono::seconds(10));

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace localserver
