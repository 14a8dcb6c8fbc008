#pragma once
/// A player who is known only by what he sees and taps: his game may run in another process. Two of them share a server
/// and spend a day together.

#include <fmt/format.h>

#include <chrono>
#include <functional>
#include <string>
#include <vector>

#include "engine/json/JsonValue.h"
#include "localserver/Client.h"
#include "localserver/LocalServer.h"

namespace harvale {

class Neighbour {
public:
    /// A command of the driver, and what it answers.
    using Ask = std::function<JsonValue(const JsonValue::Object&)>;

    Neighbour(localserver::LocalServer& server, std::string mail, Ask ask)
        : server(server), mail(std::move(mail)), ask(std::move(ask)) {}

    // --- Hands ---

    JsonValue Do(const JsonValue::Object& what) const;
    void Tap(const std::string& at) const;
    void TapIfSeen(const std::string& at) const;
    /// One after the other.
    void TapAll(const std::vector<std::string>& buttons) const;
    /// A row of a list, which he pulls up until he sees it.
    void TapInList(const std::string& at) const;
    void Type(const std::string& at, const std::string& text) const;
    void Wait(double seconds) const;
    void UntilVisible(const std::string& at) const;
    std::string Text(const std::string& at) const;
    bool Sees(const std::string& at) const;
    /// Closes whatever is open.
    void Leave() const;

    // --- The way to the farm ---

    void SignIn(const std::string& password) const;
    /// The game asks for two-factor sign-in before it lets a player go about.
    void Secure();
    void UntilHome() const;
    /// On a page of the exchange, which knows him a minute later.
    void ShowPapers() const;
    /// Leaves the game alone for so long.
    void Sleep(std::chrono::seconds time);

    // --- What neighbours do ---

    /// By the farm's code on the world map. What the sign of the farm says.
    std::string Visit(const std::string& code) const;
    void GoHome() const;
    void GrindAt(const std::string& farm, const std::string& crop) const;
    /// Begins to mine corn seeds, for which somebody else is to play.
    void OfferWork() const;
    /// The first job on the board, which he plays for at the lake.
    void TakeWork() const;
    /// The player's own address for that money.
    std::string AddressFor(const std::string& currency) const;
    void SendMoney(const std::string& address, int amount) const;
    /// Rank, name and score of all, as the leaderboard shows them.
    std::string Ranks() const;

    // --- His books ---

    localserver::Client Session() const;
    double Balance(const std::string& assetId) const;

private:
    void Until(JsonValue::Object what) const;
    void CatchFish() const;
    std::string Code() const;

    localserver::LocalServer& server;
    std::string mail;
    std::string secret;  ///< of the codes that his phone shows
    Ask ask;
};

}  // namespace harvale
