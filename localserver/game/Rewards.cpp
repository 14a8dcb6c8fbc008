// The daily wheel, mystery boxes and the season's quests.

#include <fmt/format.h>

#include <algorithm>

#include "localserver/base/SeedData.h"
#include "localserver/game/Handlers.h"

namespace localserver::games {
namespace {

constexpr const char* noPrize = "blnt";

const Json& WheelRules() {
    return SeedData("launch")["settings"]["spin_wheel_config"];
}

// One free spin a day and the bought ones, less those done: with 2 bought and 1 done, 1 + 2 - 1 =
// 2 are left.
int64_t SpinsLeft(const Json& wheel) {
    return 1 + wheel["_bought"].Integer() - wheel["_done"].Integer();
}

/// Today's spins. At midnight, the free spin comes back. Bought spins that are left stay, and count as bought today:
/// the game takes the next price and the day's limit from the spins of that day.
Json WheelOfToday(Call& call) {
    const std::string today = call.world.time.Text().substr(0, 10);
    Json wheel = call.Me().Only("wheel");
    if (wheel.IsNull()) wheel = call.Me().Add("wheel", {{"_day", ""}, {"_spin", 0}});
    if (wheel["_day"].Text() == today) return wheel;
    // The smaller number makes the unused free spin lapse, while bought spins survive. With 2
    // bought and none done, 3 are left but 2 are kept; with 2 bought and 2 done, the 1 that is
    // left counts as bought.
    const int64_t kept = std::min(wheel["_bought"].Integer(), SpinsLeft(wheel));
    // "_spin" and "_last" stay as they are. Were "_spin" set back too, yesterday's spin ids would
    // come again, and a retry could not be told from a new spin.
    wheel.Set("_day", today).Set("_done", 0).Set("_bought", kept);
    call.Me().Save("wheel", wheel);
    return wheel;
}

/// The id of the next spin. It changes with every spin, which tells a retry from a new one.
int64_t SpinId(const Json& wheel) {
    // Record 3 after 41 spins gives 3041. "_spin" counts over all days, unlike "_done", so the id
    // grows for as long as the player has this record.
    return wheel["id"].Integer() * 1000 + wheel["_spin"].Integer();
}

HttpReply ShowWheel(Call& call, const Json& wheel) {
    Json::List prizes;
    for (const Json& prize : SeedData("games")["wheel"].Items()) {
        const std::string& id = prize["id"].Text();
        // A prize's own picture goes before that of its asset.
        const Json& picture = prize.Has("_picture") ? prize["_picture"] : call.world.Asset(id)["image"];
        prizes.push_back({{"id", id}, {"iconUrl", picture}});
    }
    return Success({{"assetList", prizes},
                    {"historyId", SpinId(wheel)},
                    {"spinLeft", SpinsLeft(wheel)},
                    {"completedSpins", wheel["_done"]},
                    {"msg", ""}});
}

// Draws by weight: the roll is lowered by one weight after another, and the prize that takes it
// below zero wins. With weights 5, 3 and 2, a roll of 6 becomes 1, then -2, so the second prize is
// drawn.
const Json& DrawPrize(World& world) {
    const Json::List& prizes = SeedData("games")["wheel"].Items();
    int64_t total = 0;
    for (const Json& prize : prizes) total += prize["weight"].Integer();
    int64_t drawn = world.Roll(0, total - 1);
    for (const Json& prize : prizes) {
        drawn -= prize["weight"].Integer();
        if (drawn < 0) return prize;
    }
    // A roll below the total has returned from the loop already; this covers the end of the
    // function.
    return prizes.back();
}

}  // namespace

HttpReply GetWheel(Call& call) {
    return ShowWheel(call, WheelOfToday(call));
}

/// A retry of the last spin, whose reply got lost, gets the same reply.
HttpReply SpinWheel(Call& call) {
    Json wheel = WheelOfToday(call);
    // This must come before the check of the id. A finished spin has raised "_spin", so its id no
    // longer equals SpinId, and the retry would be refused. It also returns before anything is
    // drawn or given, so a retry brings no second prize. Only the last spin is remembered.
    if (wheel.Has("_last") && call.Integer("id") == wheel["_last"]["id"].Integer()) return Success(wheel["_last"]);
    if (call.Integer("id") != SpinId(wheel)) return Refused("This spin is over. Please open the wheel again.");
    if (SpinsLeft(wheel) < 1) return Refused("No spins left today.");
    // Taken before "_spin" goes up below, so that the stored reply carries the id that the game
    // sent and will send again in a retry.
    const int64_t spin = SpinId(wheel);
    const Json& prize = DrawPrize(call.world);
    const std::string asset = prize["id"].Text();
    // A blank is reported like any other prize and uses up the spin, but nothing goes to the
    // balance.
    if (asset != noPrize) call.Me().Give({{asset, prize["quantity"].Number()}});
    wheel.Set("_done", wheel["_done"].Integer() + 1).Set("_spin", wheel["_spin"].Integer() + 1);
    const std::string now = call.world.time.Text();
    const Json result{{"id", spin},
                      {"createdAt", now},
                      {"updatedAt", now},
                      {"status", "completed"},
                      {"spin", wheel["_done"]},
                      {"quantity", prize["quantity"]},
                      {"currency", "hvx"},
                      {"spinAt", now},
                      {"player", call.Me().id()},
                      {"asset", asset}};
    // The raised counts and the reply are saved in one record, so a spin that counts as done has
    // its reply ready for a retry.
    call.Me().Save("wheel", wheel.Set("_last", result));
    return Success(result);
}

HttpReply BuySpin(Call& call) {
    Json wheel = WheelOfToday(call);
    const Json::List& prices = WheelRules()["paid_spins"].Items();
    // The number of spins bought today is also the index of the next price. With three prices, the
    // first purchase costs prices[0], and after the third there is none left. Spins kept from
    // yesterday count here too, so they move the player on to a later price.
    const size_t bought = size_t(wheel["_bought"].Integer());
    if (SpinsLeft(wheel) > 0) return Refused("You have a spin left.");
    if (bought >= prices.size()) return Refused("No more spins today.");
    const Amounts price{{WheelRules()["currency"].Text(), prices[bought]["fee"].Number()}};
    // Spend takes nothing when it fails, so the refusal leaves both balance and wheel unchanged.
    if (!call.Me().Spend(price)) return Refused(call.Me().WhatIsMissing(price));
    call.Me().Save("wheel", wheel.Set("_bought", int64_t(bought) + 1));
    return ShowWheel(call, wheel);
}

// ---- Mystery boxes ----

namespace {

// The limit in the data stays fixed; what the player has opened is in a counter named after the
// box id. OpenMysteryBox raises the counter of the same name, so both names must change together.
int64_t BoxesLeft(const Player& player, const Json& box) {
    return box["total_limit"].Integer() - int64_t(player.Counter("boxes " + box["id"].Scalar()));
}

}  // namespace

HttpReply GetMysteryBoxes(Call& call) {
    Json::List boxes;
    for (Json box : call.world.Filled(SeedData("games")["mysteryBoxes"]).Items()) {
        // The loop works on a copy of the box, so the number that is left replaces the limit only
        // in the reply.
        boxes.push_back(box.Set("total_limit", BoxesLeft(call.Me(), box)));
    }
    return Success({{"mysBoxData", boxes}});
}

HttpReply OpenMysteryBox(Call& call) {
    for (const Json& box : SeedData("games")["mysteryBoxes"].Items()) {
        if (box["id"].Integer() != call.Integer("id")) continue;
        const std::string extract = call.Text("extract");
        // "extracts" maps each asset that can pay for the box to its price, and the game names the
        // one that the player chose.
        if (!box["extracts"].Has(extract)) return Refused("This box can't be paid with that.");
        // Checked before the payment, so that nobody pays for a box that is gone.
        if (BoxesLeft(call.Me(), box) < 1) return Refused("These boxes are all gone.");
        const Amounts price{{extract, box["extracts"][extract].Number()}};
        if (!call.Me().Spend(price)) return Refused(call.Me().WhatIsMissing(price));
        const Json::List& rewards = box["rewards"].Items();
        // The roll is used as an index, without weights as the wheel has them: three rewards take
        // a roll from 0 to 2.
        const Json& reward = rewards[size_t(call.world.Roll(0, int64_t(rewards.size()) - 1))];
        call.Me().Give({{reward["id"].Text(), reward["qty"].Number()}});
        call.Me().Count("boxes " + box["id"].Scalar());
        return Success(reward);
    }
    return Refused("There is no such box.");
}

// ---- Quests ----

namespace {

// Starts with the parts that the data gives the first player, then adds those whose counter is
// above zero. Each part is added once, because QuestOf compares the length of this list with
// PartCount. Part names must therefore differ between the games of a quest: a shared name would be
// won once but counted twice.
Json::List PartsWon(const Player& player, const Json& quest) {
    Json::List won = player.HasPast() ? quest["_won"].Items() : Json::List();
    for (const Json& game : quest["games"].Items()) {
        for (const auto& [part, details] : game["extras"].Members()) {
            const bool isWon = player.Counter(fmt::format("quest part {} {}", quest["id"].Integer(), part)) > 0;
            const bool isKnown =
                std::any_of(won.begin(), won.end(), [&](const Json& known) { return known.Text() == part; });
            if (isWon && !isKnown) won.emplace_back(part);
        }
    }
    return won;
}

size_t PartCount(const Json& quest) {
    size_t count = 0;
    for (const Json& game : quest["games"].Items()) count += game["extras"].Members().size();
    return count;
}

Json QuestOf(const Player& player, Json quest) {
    const Json::List won = PartsWon(player, quest);
    const bool isClaimed = player.Counter("quest claimed " + quest["id"].Scalar()) > 0;
    // "canClaim" stays true after the claim, so "claimed" has to be looked at as well.
    quest.Set("rewardsWon", won).Set("canClaim", won.size() == PartCount(quest)).Set("claimed", isClaimed);
    // The player's own claim adds one to the number in the data: 40 becomes 41.
    return quest.Set("totalClaimed", quest["totalClaimed"].Integer() + isClaimed);
}

}  // namespace

HttpReply GetQuests(Call& call) {
    const Json data = call.world.Filled(SeedData("games")["quests"]);
    Json::List quests;
    // Shown drops members such as "_won" and "_claim", which the game is not to see.
    for (const Json& quest : data["quests"].Items()) quests.push_back(Shown(QuestOf(call.Me(), quest)));
    return Success({{"miniGames", data["miniGames"]}, {"quests", quests}});
}

HttpReply ClaimQuest(Call& call) {
    for (const Json& row : SeedData("games")["quests"]["quests"].Items()) {
        if (row["id"].Integer() != call.Integer("id")) continue;
        // Worked out anew from the counters, so the claim doesn't depend on what the game was
        // shown earlier.
        const Json quest = QuestOf(call.Me(), row);
        if (quest["claimed"].Bool()) return Refused("You have this one already.");
        if (!quest["canClaim"].Bool()) return Refused("Some parts are still missing.");
        // QuestOf reads this counter under the same name. It is what refuses a second claim.
        call.Me().Count("quest claimed " + row["id"].Scalar());
        call.Me().Give({{row["_claim"].Text(), 1}});
        return Success({});
    }
    return Refused("This quest is over.");
}

}  // namespace localserver::games
