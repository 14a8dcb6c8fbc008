#include "localserver/game/World.h"

#include <algorithm>
#include <cstdlib>

#include "localserver/base/SeedData.h"

namespace localserver {
namespace {

constexpr const char* tables = R"sql(CREATE TABLE IF NOT EXISTS accounts (
    id INTEGER PRIMARY KEY AUTOINCREMENT, uid TEXT UNIQUE, email TEXT UNIQUE COLLATE NOCASE, password TEXT,
    details TEXT NOT NULL);
CREATE TABLE IF NOT EXISTS sessions (token TEXT PRIMARY KEY, player INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS codes (
    email TEXT NOT NULL COLLATE NOCASE, purpose TEXT NOT NULL, code INTEGER NOT NULL, valid_until INTEGER NOT NULL,
    tries INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (email, purpose));
CREATE TABLE IF NOT EXISTS balances (
    player INTEGER NOT NULL, asset TEXT NOT NULL, available REAL NOT NULL, locked REAL NOT NULL DEFAULT 0,
    PRIMARY KEY (player, asset));
CREATE TABLE IF NOT EXISTS records (
    id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, kind TEXT NOT NULL, body TEXT NOT NULL);
CREATE INDEX IF NOT EXISTS records_by_kind ON records (player, kind);
CREATE INDEX IF NOT EXISTS records_of_all ON records (kind);
CREATE TABLE IF NOT EXISTS counters (
    player INTEGER NOT NULL, name TEXT NOT NULL, amount REAL NOT NULL, PRIMARY KEY (player, name));
CREATE TABLE IF NOT EXISTS kept (name TEXT PRIMARY KEY, value TEXT NOT NULL);
-- Older databases have not noted that somebody else has signed in.
INSERT OR IGNORE INTO kept SELECT 'hasGuests', 'yes' FROM sessions WHERE player <> 1 LIMIT 1;
)sql";

int64_t SecondsOf(char unit) {
    switch (unit) {
        case 'm':
            return oneMinute;
        case 'h':
            return oneHour;
        case 'd':
            return oneDay;
        default:
            return 1;
    }
}

/// Reads an offset such as "-90m", which is -5400.
int64_t OffsetSeconds(const std::string& text) {
    char* unit = nullptr;
    const int64_t amount = std::strtoll(text.c_str(), &unit, 10);
    return amount * SecondsOf(*unit);
}

std::string TokenIn(std::string_view authorization) {
    constexpr std::string_view bearer = "Bearer ";
    return std::string(authorization.substr(authorization.starts_with(bearer) ? bearer.size() : 0));
}

}  // namespace

World::World(const std::string& databasePath, const std::string& keyFolder, int64_t startTime)
    : database(databasePath), reportKey(keyFolder) {
    database.RunScript(tables);
    time.Set(startTime);
    time.Begin(GameTime::Read(Kept("time")), GameTime::Read(Kept("machineTime")));
    passPhrase = GetOrStore("passPhrase", RandomHex(32));
    pushAppId = GetOrStore("pushAppId", RandomUuid());
    begunAt_ = GameTime::Read(GetOrStore("begunAt", time.Text()));
}

std::string World::Kept(const std::string& name) {
    const auto rows = database.Run("SELECT value FROM kept WHERE name = ?", {name});
    return rows.empty() ? "" : rows[0].Text(0);
}

void World::Keep(const std::string& name, const std::string& value) {
    database.Run("INSERT OR REPLACE INTO kept (name, value) VALUES (?, ?)", {name, value});
}

void World::KeepTime() {
    Keep("time", time.Text());
    Keep("machineTime", GameTime::Write(time.Machine()));
}

std::string World::GetOrStore(const std::string& name, const std::string& fresh) {
    std::string known = Kept(name);
    if (!known.empty()) return known;
    Keep(name, fresh);
    return fresh;
}

std::string World::BeginSession(int64_t player) {
    if (player != firstPlayer) Keep("hasGuests", "yes");
    std::string token = RandomHex(32);
    database.Run("INSERT INTO sessions (token, player) VALUES (?, ?)", {token, player});
    return token;
}

int64_t World::PlayerOf(std::string_view authorization) {
    const auto rows = database.Run("SELECT player FROM sessions WHERE token = ?", {TokenIn(authorization)});
    return rows.empty() ? 0 : rows[0].Integer(0);
}

void World::EndSession(std::string_view authorization) {
    database.Run("DELETE FROM sessions WHERE token = ?", {TokenIn(authorization)});
}

std::string World::WelcomeSession(int64_t player) {
    std::string known = Kept("session");
    if (PlayerOf(known) == player) return known;
    std::string token = BeginSession(player);
    Keep("session", token);
    database.Run("PRAGMA wal_checkpoint");  // so that a power cut soon after can't cost the player his farm
    return token;
}

int64_t World::OwnPlayer() {
    return database.Run("SELECT 1 FROM accounts WHERE id = ?", {firstPlayer}).empty() ? 0 : firstPlayer;
}

void World::SendMail(const Mail& mail) {
    if (onMail) onMail(mail);
}

int64_t World::Roll(int64_t lowest, int64_t highest) {
    return std::uniform_int_distribution<int64_t>(lowest, highest)(random);
}

Json World::Filled(const Json& data) const {
    return data.WithTexts([this](const std::string& text) { return FilledText(text); });
}

Json World::FilledPast(const Json& data) const {
    const int64_t end = std::min(begunAt_, time.Now());
    return data.WithTexts([this, end](const std::string& text) { return FilledText(text, end); });
}

std::string World::FilledText(const std::string& text, int64_t now) const {
    const size_t begin = text.find('{');
    const size_t end = begin == std::string::npos ? begin : text.find('}', begin);
    if (end == std::string::npos) return text;
    const std::string mark = text.substr(begin + 1, end - begin - 1);
    std::string filled = text.substr(begin, end + 1 - begin);  // stays as it is when these braces hold no mark
    if (mark == "origin") filled = origin;
    if (mark.starts_with("image ")) filled = Asset(mark.substr(6))["image"].Text();
    if (mark.starts_with("now")) filled = GameTime::Write(now + OffsetSeconds(mark.substr(3)));
    return text.substr(0, begin) + filled + FilledText(text.substr(end + 1), now);
}

void World::LoadCatalogue() {
    assets_.clear();
    assetIndex_.clear();
    for (const Json& row : SeedData("assets").Items()) {
        const std::string& id = row["id"].Text();
        Json asset = {{"id", id}, {"name", row["name"]}, {"type", row["type"]}};
        // The game draws pictures of its models itself. An asset without a model gets the picture of a coin.
        asset.Set("image", row.Has("model") ? "model:" + row["model"].Text() : origin + "images/coins/" + id + ".png");
        asset.Set("category", row["category"]);
        asset.Set("feedable", row["feedable"].Bool());
        asset.Set("options",
                  row.Has("token") ? Json{{"standard", "erc1155"}, {"token_id", row["token"]}}.Write() : "{}");
        asset.Set("deposit_enabled", row.Has("token") || row["category"].Text() == "Fungible");
        asset.Set("defaultPrice", row["price"].Number());
        asset.Set("defaultPriceCurrency", row.Has("currency") ? row["currency"].Text() : "usdt");
        asset.Set("shed", row["shed"].Integer());
        assetIndex_[id] = assets_.size();
        assets_.push_back(std::move(asset));
    }
}

const Json& World::Asset(std::string_view id) const {
    static const Json none;
    const auto found = assetIndex_.find(id);
    return found == assetIndex_.end() ? none : assets_[found->second];
}

std::string World::AssetName(const std::string& id) const {
    const std::string& name = Asset(id)["name"].Text();
    return name.empty() ? id : name;
}

}  // namespace localserver
