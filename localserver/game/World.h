#pragma once
/// All that the game server keeps: its database, clock, keys and catalogue. One request works
/// on it at a time.

#include <functional>
#include <map>
#include <random>
#include <string>
#include <string_view>
#include <vector>

#include "localserver/base/Database.h"
#include "localserver/base/GameTime.h"
#include "localserver/base/Json.h"
#include "localserver/base/Secrets.h"

namespace localserver {

/// An e-mail that a real server would have sent. The program `localserver` prints it, with the player's code.
struct Mail {
    std::string to;
    std::string subject;
    std::string code;  ///< "" when the mail carries none
};

/// Owner of the farm that a new database starts with: its first account. Ids are never reused.
constexpr int64_t firstPlayer = 1;

struct World {
    /// An empty path keeps everything in memory. The clock stands still at `startTime`; 0 lets it run.
    World(const std::string& databasePath, const std::string& keyFolder, int64_t startTime = 0);

    /// The server's own address, "http://127.0.0.1:8080/". Pages and pictures are served there.
    std::string origin;
    GameTime time;
    Database database;
    ReportKey reportKey;
    std::mt19937 random{std::random_device{}()};
    int64_t lastPlayer = 0;  ///< who has sent the last request; 0 at first
    std::string passPhrase;  ///< encrypts the session that clients pass to pages
    std::string pushAppId;   ///< id with which clients register for notices
    std::function<void(const Mail&)> onMail;
    /// Called when a player's balance has changed.
    std::function<void(int64_t player, const std::string& asset, double available, double locked)> onBalance;

    void SendMail(const Mail& mail);
    /// A random number from `lowest` to `highest`, both included.
    int64_t Roll(int64_t lowest, int64_t highest);

    /// A data file, or part of one, with its marks filled in: "{origin}", "{image egg}" for an asset's picture, and
    /// "{now}", "{now-90m}", "{now+3d}" for times (units s, m, h, d).
    Json Filled(const Json& data) const;
    std::string FilledText(const std::string& text) const { return FilledText(text, time.Now()); }
    /// Like `Filled`, but {now} is the server's first start: what happened before it keeps its dates.
    Json FilledPast(const Json& data) const;

    /// The catalogue entry of an asset as the game's lists carry it; null for an unknown id.
    const Json& Asset(std::string_view id) const;
    const std::vector<Json>& Assets() const { return assets_; }
    /// The asset's name, or the id when there is none.
    std::string AssetName(const std::string& id) const;

    /// Starts a session and returns its token.
    std::string BeginSession(int64_t player);
    /// The player whose session has this token, with or without "Bearer "; 0 when there is none.
    int64_t PlayerOf(std::string_view authorization);
    void EndSession(std::string_view authorization);
    /// The session that clients get at their start. It stays the same until it ends.
    std::string WelcomeSession(int64_t player);
    /// A value that `Keep` has stored, perhaps at an earlier start; "" when there is none.
    std::string Kept(const std::string& name);
    void Keep(const std::string& name, const std::string& value);
    /// Saves the present time: the next start goes on from here even if the system clock is behind by then.
    void KeepTime();
    /// `firstPlayer`, or 0 once that account is deleted.
    int64_t OwnPlayer();

    /// Loads the assets. Set `origin` first: the pictures of assets without a model are served there.
    void LoadCatalogue();

private:
    std::string GetOrStore(const std::string& name, const std::string& fresh);
    std::string FilledText(const std::string& text, int64_t now) const;

    int64_t begunAt_ = 0;
    std::vector<Json> assets_;
    std::map<std::string, size_t, std::less<>> assetIndex_;
};

}  // namespace localserver
