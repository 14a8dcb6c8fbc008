#include "localserver/game/Invitations.h"

#include <algorithm>
#include <cmath>

#include "localserver/base/SeedData.h"
#include "localserver/game/Handlers.h"

namespace localserver {
namespace {

constexpr int64_t daysToAccept = 30;
constexpr int64_t mostReminders = 3;  ///< to each friend, with at most one a day

const Json::List& Ladder() {
    return SeedData("world")["referral"]["ladder"].Items();
}

Amounts AssetsOf(const Json& stage) {
    Amounts assets;
    const Json listed = Json::Parse(stage["referrer_assets"].Text()).value_or(Json());
    for (const auto& [asset, amount] : listed.Members()) assets.emplace_back(asset, amount.Number());
    return assets;
}

std::string StatusOf(const World& world, const Json& account) {
    if (account["_thanked"].Bool()) return "success";
    const int64_t since = GameTime::Read(account["created_at"].Text());
    return world.time.Now() < since + daysToAccept * oneDay ? "pending" : "expired";
}

/// All friends whom the player has invited, before the server's first start and since then.
Json::List FriendsOf(World& world, const Player& player) {
    Json::List friends;
    if (player.HasPast()) friends = world.FilledPast(SeedData("world")["referral"]["history"]).Items();
    for (size_t i = 0; i < friends.size(); ++i) {
        const bool isLate = GameTime::Read(friends[i]["expiry"].Text()) <= world.time.Now();
        friends[i].Set("id", int64_t(i) + 1);
        if (isLate && friends[i]["status"].Text() == "pending") friends[i].Set("status", "expired");
    }
    for (const SqlRow& row : world.database.Run(
             "SELECT id FROM accounts WHERE json_extract(details, '$.referral_uid') = ? ORDER BY id", {player.Uid()})) {
        const Json account = Player(world, row.Integer(0)).Account();
        const int64_t since = GameTime::Read(account["created_at"].Text());
        friends.push_back({{"id", row.Integer(0)},
                           {"memberId", row.Integer(0)},
                           {"name", account["first_name"].Text() + " " + account["last_name"].Text()},
                           {"status", StatusOf(world, account)},
                           {"startAt", account["created_at"]},
                           {"expiry", GameTime::Write(since + daysToAccept * oneDay)}});
    }
    return friends;
}

constexpr const char* stageCounter = "invitation stage";

/// The stage that the player has reached on the ladder. It never falls, even when a friend deletes his account.
int64_t StageOf(const Player& player, const Json::List& friends) {
    const int64_t thanked = std::count_if(friends.begin(), friends.end(),
                                          [](const Json& invited) { return invited["status"].Text() == "success"; });
    return std::max(thanked, int64_t(player.Counter(stageCounter)));
}

/// What the stages up to this one have brought: experience, and everything else in USDT.
Json EarnedAt(const World& world, int64_t stage) {
    double experience = 0, commission = 0, assets = 0;
    for (const Json& row : Ladder()) {
        if (row["stage"].Integer() > stage) continue;
        experience += row["referrer_xp"].Number();
        commission += row["referrer_commission"].Number();
        for (const auto& [asset, amount] : AssetsOf(row))
            assets += world.Asset(asset)["defaultPrice"].Number() * amount;
    }
    return {{"xp", std::lround(experience)},
            {"commission", std::lround(commission)},
            {"assets", std::lround(assets)},
            {"total", std::lround(commission + assets)}};
}

/// The names of two counters: for all reminders to a friend, and for those of today.
std::string Reminders(const Json& invited) {
    return "reminded " + invited["id"].Scalar();
}
std::string RemindersOfToday(const World& world, const Json& invited) {
    return Reminders(invited) + " " + world.time.Text().substr(0, 10);
}

}  // namespace

void ThankInviter(World& world, Player& invited) {
    Json account = invited.Account();
    const auto rows = world.database.Run("SELECT id FROM accounts WHERE uid = ?", {account["referral_uid"].Text()});
    if (rows.empty() || StatusOf(world, account) != "pending") return;
    Player inviter(world, rows[0].Integer(0));
    const int64_t stage = StageOf(inviter, FriendsOf(world, inviter)) + 1;
    inviter.Count(stageCounter, double(stage) - inviter.Counter(stageCounter));
    invited.SaveAccount(account.Set("_thanked", true));
    for (const Json& row : Ladder()) {
        if (row["stage"].Integer() != stage) continue;
        inviter.Give(AssetsOf(row));
        inviter.Give({{"usdt", row["referrer_commission"].Number()}});
        inviter.Count("xp", row["referrer_xp"].Number());
    }
}

namespace accounts {

HttpReply GetReferrals(Call& call) {
    Json::List friends = FriendsOf(call.world, call.Me());
    const int64_t stage = StageOf(call.Me(), friends);
    for (Json& invited : friends) {
        // The game allows one reminder more than this number says: 0 allows one a day.
        invited.Set("notifyLimitDaily", -int64_t(call.Me().Counter(RemindersOfToday(call.world, invited))));
        invited.Set("notifyLimit", mostReminders - int64_t(call.Me().Counter(Reminders(invited))));
    }
    return Success({{"history", friends},
                    {"ladder", Ladder()},
                    {"currentStage", stage},
                    {"nextAsset", std::min(stage + 1, Ladder().back()["stage"].Integer())},
                    {"rewardEarned", EarnedAt(call.world, stage)}});
}

HttpReply RemindReferral(Call& call) {
    for (const Json& invited : FriendsOf(call.world, call.Me())) {
        if (invited["id"].Integer() != call.Integer("id")) continue;
        const std::string& name = invited["name"].Text();
        const std::string all = Reminders(invited), today = RemindersOfToday(call.world, invited);
        if (invited["status"].Text() != "pending") return Refused(name + " needs no reminder any more.");
        if (call.Me().Counter(today) > 0) return Refused("One reminder a day is enough.");
        if (call.Me().Counter(all) >= mostReminders) return Refused(name + " has heard of it often enough.");
        call.Me().Count(all);
        call.Me().Count(today);
        const std::string email = Player(call.world, invited["memberId"].Integer()).Email();
        call.world.SendMail({email.empty() ? name : email, "Your friend waits for you at Harvale", ""});
        return Success({}, "We have reminded " + name + ".");
    }
    return Refused("We don't know this friend.");
}

}  // namespace accounts
}  // namespace localserver
