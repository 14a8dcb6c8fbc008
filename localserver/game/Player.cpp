/*
 * Keeps a player's account, balances, records and counters in an SQL database. A `Player` holds
 * only the world and an id, and each method runs its own queries, so a change is seen by the next
 * call, while a record fetched earlier is a copy that can grow old. Records are JSON bodies sorted
 * by kind: `Add` stores one, `Find` and its relatives read it, and `Save` replaces its whole body.
 * Balances have an available and a locked part; `Give` and `SetBalance` write them and announce
 * the result through `PushBalance`.
 */
#include "localserver/game/Player.h"

#include <fmt/format.h>

#include <algorithm>

#include "localserver/base/SeedData.h"

namespace localserver {
namespace {

// Joins the id from its column with the members of the body. A body that can't be parsed yields a
// record with just `id` and `player`.
Json ReadRecord(const SqlRow& row, int64_t player) {
    const std::optional<Json> body = Json::Parse(row.Text(1));
    Json record = {{"id", row.Integer(0)}};
    if (body) {
        for (const auto& [name, value] : body->Members()) record.Set(name, value);
    }
    // A record may name a player of its own, which then stays.
    if (!record.Has("player")) record.Set("player", player);
    return record;
}

// The id lives in its column only. A copy in the body would win over the column in `ReadRecord`.
std::string BodyOf(const Json& record) {
    Json::Object members;
    for (const Json::Member& member : record.Members()) {
        if (member.first != "id") members.push_back(member);
    }
    return Json(members).Write();
}

std::string FirstText(const std::vector<SqlRow>& rows) {
    return rows.empty() ? "" : rows[0].Text(0);
}

// Lets an asset never held, or a counter never used, read as 0.
double FirstNumber(const std::vector<SqlRow>& rows) {
    return rows.empty() ? 0 : rows[0].Number(0);
}

}  // namespace

std::string Player::Uid() const {
    return FirstText(world_->database.Run("SELECT uid FROM accounts WHERE id = ?", {id_}));
}

std::string Player::Email() const {
    return FirstText(world_->database.Run("SELECT email FROM accounts WHERE id = ?", {id_}));
}

Json Player::Account() const {
    const std::string details = FirstText(world_->database.Run("SELECT details FROM accounts WHERE id = ?", {id_}));
    return Json::Parse(details).value_or(Json());
}

// Replaces all details, so callers change what `Account` returned and pass it back whole.
void Player::SaveAccount(const Json& details) {
    world_->database.Run("UPDATE accounts SET details = ? WHERE id = ?", {details.Write(), id_});
}

double Player::Available(const std::string& asset) const {
    return FirstNumber(
        world_->database.Run("SELECT available FROM balances WHERE player = ? AND asset = ?", {id_, asset}));
}

double Player::Total(const std::string& asset) const {
    return FirstNumber(
        world_->database.Run("SELECT available + locked FROM balances WHERE player = ? AND asset = ?", {id_, asset}));
}

// Takes all costs or none. Each cost is checked alone against the full balance, so a list should
// name an asset only once.
bool Player::Spend(const Amounts& costs) {
    if (!WhatIsMissing(costs).empty()) return false;
    Amounts taken = costs;
    for (auto& [asset, amount] : taken) amount = -amount;
    Give(taken);
    return true;
}

void Player::Give(const Amounts& gains) {
    for (const auto& [asset, amount] : gains) {
        // A gain of zero neither creates a row nor sends a message.
        if (amount == 0) continue;
        // Rounding to eight decimals keeps small errors from adding up over many changes. Negative
        // amounts are subtracted without a check, which `Spend` has made beforehand.
        const auto rows = world_->database.Run(
            "INSERT INTO balances (player, asset, available) VALUES (?, ?, ?) ON CONFLICT (player, asset) "
            "DO UPDATE SET available = round(available + excluded.available, 8) RETURNING available, locked",
            {id_, asset, amount});
        PushBalance(asset, rows[0].Number(0), rows[0].Number(1));
    }
}

void Player::SetBalance(const std::string& asset, double available, double locked) {
    world_->database.Run("INSERT OR REPLACE INTO balances (player, asset, available, locked) VALUES (?, ?, ?, ?)",
                         {id_, asset, available, locked});
    PushBalance(asset, available, locked);
}

void Player::PushBalance(const std::string& asset, double available, double locked) {
    if (!world_->onBalance) return;
    // Waits for the commit, so that no balance is announced that could still be undone. The lambda
    // copies the world pointer and the id instead of using `this`, because the `Player` may be
    // gone by then.
    world_->database.AfterCommit([=, world = world_, id = id_] { world->onBalance(id, asset, available, locked); });
}

bool Player::Lock(const std::string& asset, double amount) {
    const double available = Available(asset);
    if (available < amount) return false;
    // The second argument is the old locked part plus the amount: 3 available and 1 locked, with 2
    // to lock, become 1 and 4 - 3 + 2 = 3. The total stays 4.
    SetBalance(asset, available - amount, Total(asset) - available + amount);
    return true;
}

void Player::Unlock(const std::string& asset, double amount) {
    const double available = Available(asset);
    const double locked = Total(asset) - available;
    // Frees no more than is locked: asked for 3 with 1 locked, it frees 1.
    const double freed = std::min(amount, locked);
    SetBalance(asset, available + freed, locked - freed);
}

// Names the first asset that falls short; "" means that all costs are covered, which is what
// `Spend` tests. The tolerance lets a cost of 5.0000005 pass with 5 available, and twelve digits
// print 0.1 + 0.2 as 0.3.
std::string Player::WhatIsMissing(const Amounts& costs) const {
    constexpr double rounding = 1e-6;
    for (const auto& [asset, amount] : costs) {
        const double available = Available(asset);
        if (amount > available + rounding) {
            return fmt::format("You need {:.12g} {}, but have {:.12g}.", amount, world_->AssetName(asset), available);
        }
    }
    return "";
}

Json::List Player::All(std::string_view kind) const {
    Json::List records;
    for (const SqlRow& row : world_->database.Run(
             "SELECT id, body FROM records WHERE player = ? AND kind = ? ORDER BY id", {id_, std::string(kind)})) {
        records.push_back(ReadRecord(row, id_));
    }
    return records;
}

// Player and kind must match along with the id, so an id sent by the game can't reach another
// player's record or one of another kind.
Json Player::Find(std::string_view kind, int64_t id) const {
    const auto rows = world_->database.Run("SELECT id, body FROM records WHERE id = ? AND player = ? AND kind = ?",
                                           {id, id_, std::string(kind)});
    return rows.empty() ? Json() : ReadRecord(rows[0], id_);
}

// For kinds with a single record; if there are more, the oldest one counts.
Json Player::Only(std::string_view kind) const {
    const auto rows = world_->database.Run(
        "SELECT id, body FROM records WHERE player = ? AND kind = ? ORDER BY id LIMIT 1", {id_, std::string(kind)});
    return rows.empty() ? Json() : ReadRecord(rows[0], id_);
}

Json Player::FindBy(std::string_view kind, std::string_view member, const Json& value) const {
    for (Json& record : All(kind)) {
        // The list is a temporary that ends with this call, so the record can be moved out of it.
        if (record[member].Scalar() == value.Scalar()) return std::move(record);
    }
    return Json();
}

// Looks into the stored body, where `id` is missing, so unlike `FindBy` it can't match by that.
// The member must be stored as a number: a text "5" doesn't equal 5 here.
int64_t Player::CountBy(std::string_view kind, std::string_view member, int64_t value) const {
    const auto rows =
        world_->database.Run("SELECT count(*) FROM records WHERE player = ? AND kind = ? AND json_extract(body, ?) = ?",
                             {id_, std::string(kind), "$." + std::string(member), value});
    return rows[0].Integer(0);
}

Json Player::Add(std::string_view kind, const Json& members) {
    world_->database.Run("INSERT INTO records (player, kind, body) VALUES (?, ?, ?)",
                         {id_, std::string(kind), BodyOf(members)});
    // Reading the record back gives the caller its new id and the player. An `id` among the
    // members is ignored.
    return Find(kind, world_->database.LastId());
}

// Members missing from `record` are lost, and an id that doesn't exist changes nothing.
void Player::Save(std::string_view kind, const Json& record) {
    world_->database.Run("UPDATE records SET body = ? WHERE id = ? AND player = ? AND kind = ?",
                         {BodyOf(record), record["id"].Integer(), id_, std::string(kind)});
}

void Player::Remove(std::string_view kind, int64_t id) {
    world_->database.Run("DELETE FROM records WHERE id = ? AND player = ? AND kind = ?", {id, id_, std::string(kind)});
}

double Player::Counter(const std::string& name) const {
    return FirstNumber(world_->database.Run("SELECT amount FROM counters WHERE player = ? AND name = ?", {id_, name}));
}

// Adds to the counter. From the second call on the sum is rounded to four decimals, so adding
// 0.00004 to 1 leaves 1.
void Player::Count(const std::string& name, double amount) {
    world_->database.Run(
        "INSERT INTO counters (player, name, amount) VALUES (?, ?, ?) ON CONFLICT (player, name) "
        "DO UPDATE SET amount = round(amount + excluded.amount, 4)",
        {id_, name, amount});
}

void Player::Reward(const std::string& action, const std::string& asset, double amount) {
    for (const Json& rule : SeedData("rules")["experience"].Items()) {
        if (rule["action"].Text() != action || rule["asset"].Text() != asset) continue;
        // Points are per `quantity`: 10 points for each 4 give 15 for an amount of 6. Several
        // matching rules add up, and without one nothing is counted.
        Count("xp", rule["xp_points"].Number() * amount / rule["quantity"].Number());
    }
}

Json AsNeighbour(const Player& player) {
    const Json account = player.Account();
    // The e-mail is left blank because this goes to other players.
    return {{"id", player.id()},
            {"uid", player.Uid()},
            {"email", ""},
            {"firstName", account["first_name"]},
            {"lastName", account["last_name"]},
            {"level", account["level"]},
            {"role", account["role"]},
            {"group", "vip-0"},
            {"status", "active"}};
}

Json Shown(const Json& record) {
    Json::Object members;
    for (const Json::Member& member : record.Members()) {
        // A leading underscore marks members that only the server uses. Just the top level is
        // filtered. The result must not go to `Save`, which would drop these members from the
        // database.
        if (!member.first.starts_with('_')) members.push_back(member);
    }
    return members;
}

Json::List Shown(const Json::List& records) {
    Json::List shown;
    for (const Json& record : records) shown.push_back(Shown(record));
    return shown;
}

}  // namespace localserver
