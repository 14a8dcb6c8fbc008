// Sheds, feeding, health, and the meadow where animals graze.

#include <algorithm>
#include <cmath>

#include "localserver/base/SeedData.h"
#include "localserver/game/CatchUp.h"
#include "localserver/game/Handlers.h"
#include "localserver/game/Heroes.h"
#include "localserver/game/Rules.h"

namespace localserver::animals {
namespace {

constexpr double lowHealth = 80;  ///< below it animals give nothing, and can be restored
constexpr double healthFromFeeding = 2;
constexpr double healthLostOnASunday = 10, healthLostOnAWeekday = 5;
constexpr double priceOfOnePercent = 0.15;

struct Animal {
    std::string id;
    int64_t count = 0;
    const Json* feed = nullptr;  ///< the animal's rule in rules.json
};

int64_t CountOf(const Player& player, const std::string& asset) {
    const double available = player.Available(asset);
    return int64_t(available) + int64_t(player.Total(asset) - available);
}

std::vector<Animal> AnimalsOf(const Player& player) {
    std::vector<Animal> animals;
    for (const Json& feed : SeedData("rules")["feeds"].Items()) {
        const std::string& id = feed["assetId"].Text();
        const int64_t count = CountOf(player, id);
        if (count > 0) animals.push_back({id, count, &feed});
    }
    return animals;
}

int64_t ShedOf(const World& world, const Animal& animal) {
    return world.Asset(animal.id)["shed"].Integer();
}

Json HealthOf(World& world, Player& player, const std::string& asset) {
    Json health = player.FindBy("health", "asset", asset);
    if (!health.IsNull()) return health;
    return player.Add("health", {{"asset", asset}, {"health", 100}, {"_weakensAt", world.time.Text(oneDay)}});
}

/// Notes when animals that are fed at this time begin to weaken: they are hungry after a day, and weaken after another
/// one.
void Feed(World& world, Player& player, const std::string& asset, int64_t at) {
    player.Save("health", HealthOf(world, player, asset).Set("_weakensAt", GameTime::Write(at + 2 * oneDay)));
}

void ChangeHealth(World& world, Player& player, const std::string& asset, double target) {
    Json health = HealthOf(world, player, asset);
    const double before = health["health"].Number();
    const double after = std::clamp(target, 0.0, 100.0);
    if (after == before) return;
    player.Save("health", health.Set("health", after));
    player.Add("healthChange", {{"asset", asset},
                                {"healthChangeBy", after - before},
                                {"prevHealth", before},
                                {"createdAt", world.time.Text()}});
}

/// The days that a rule for the meadow gives. Pro animals, which can be made with the token, have days of their own.
int64_t DaysOf(const Json& pause, std::string_view days, std::string_view daysOfPro) {
    const Json& rules = SeedData("launch")["settings"]["feed_pause_config"];
    const bool isPro = !SeedData("mining")["proAssets"].ItemWhere("asset", pause["asset"].Text()).IsNull();
    return (isPro ? rules["pro"][daysOfPro] : rules[days]).Integer();
}

/// Brings an animal home once its days on the meadow are over.
void BringHome(World& world, Player& player, Json pause) {
    const int64_t back = GameTime::Read(pause["lastActionAt"].Text()) +
                         DaysOf(pause, "lockTimeInterval", "proLockTimeInterval") * oneDay;
    if (!pause["paused"].Bool() || world.time.Now() < back) return;
    player.Save("feedPause", pause.Set("paused", false).Set("lastActionAt", GameTime::Write(back)));
    Feed(world, player, pause["asset"].Text(), back);
}

bool IsGrazing(const Player& player, const std::string& asset) {
    return player.FindBy("feedPause", "asset", asset)["paused"].Bool();
}

/// Counts the animals in their shed, without those on the meadow and superheroes who look after an egg.
int64_t CountAtHome(const Player& player, const std::string& asset) {
    return IsGrazing(player, asset) ? 0 : CountOf(player, asset) - RunningBreedings(player, asset);
}

std::vector<Animal> AnimalsAtHome(const World& world, const Player& player, int64_t shed) {
    std::vector<Animal> animals = AnimalsOf(player);
    std::erase_if(animals, [&](Animal& animal) {
        if (ShedOf(world, animal) != shed) return true;
        animal.count = CountAtHome(player, animal.id);
        return animal.count < 1;
    });
    return animals;
}

/// The health lost on this many hungry days, of which the first one ends at `first`.
double HealthLost(int64_t first, int64_t days) {
    double lost = 0;
    for (int64_t i = 0; i < days && lost < 100; ++i) {
        const bool isSunday = GameTime::DayName(first + (i - 1) * oneDay) == "sunday";
        lost += isSunday ? healthLostOnASunday : healthLostOnAWeekday;
    }
    return lost;
}

/// Takes the health that the days without food have cost. Not from trial animals: players would pay to restore them.
void Weaken(World& world, Player& player, const Json& health) {
    const std::string& asset = health["asset"].Text();
    const int64_t since = GameTime::Read(health["_weakensAt"].Text());
    if (since == 0) return Feed(world, player, asset, world.time.Now());  // a record of an older database
    if (world.time.Now() < since) return;
    const int64_t days = 1 + (world.time.Now() - since) / oneDay;
    player.Save("health", Json(health).Set("_weakensAt", GameTime::Write(since + days * oneDay)));
    if (CountAtHome(player, asset) < 1 || IsOnTrial(world.Asset(asset))) return;
    ChangeHealth(world, player, asset, health["health"].Number() - HealthLost(since, days));
}

void AddAmount(Amounts& amounts, const std::string& asset, double amount) {
    for (auto& [known, total] : amounts) {
        if (known == asset) {
            total += amount;
            return;
        }
    }
    amounts.emplace_back(asset, amount);
}

Amounts FeedFor(const std::vector<Animal>& animals, int64_t at) {
    const char* day = GameTime::DayName(at) == "sunday" ? "sun" : "other";
    Amounts needs;
    for (const Animal& animal : animals) {
        const double difficulty = (*animal.feed)["netWorkDifficulty"].Number();
        for (const Json& feed : (*animal.feed)["takes"][day].Items()) {
            AddAmount(needs, feed["assetId"].Text(), feed["count"].Number() * difficulty * double(animal.count));
        }
    }
    return needs;
}

Amounts ExtractsOf(World& world, Player& player, const std::vector<Animal>& animals) {
    Amounts extracts;
    for (const Animal& animal : animals) {
        if (HealthOf(world, player, animal.id)["health"].Number() < lowHealth) continue;
        for (const Json& gift : (*animal.feed)["gives"].Items()) {
            AddAmount(extracts, gift["extractId"].Text(), gift["count"].Number() * double(animal.count));
        }
    }
    return extracts;
}

Json::List FeedingsOfToday(const World& world, const Player& player) {
    Json::List feedings = player.All("feeding");
    std::erase_if(feedings, [oldest = world.time.Text(-oneDay)](const Json& feeding) {
        return feeding["createdAt"].Text() < oldest;
    });
    return feedings;
}

bool IsFedToday(const World& world, const Player& player, int64_t shed) {
    const Json::List feedings = FeedingsOfToday(world, player);
    return std::any_of(feedings.begin(), feedings.end(),
                       [shed](const Json& feeding) { return feeding["shed"].Integer() == shed; });
}

int64_t HeadCount(const std::vector<Animal>& animals) {
    int64_t count = 0;
    for (const Animal& animal : animals) count += animal.count;
    return count;
}

/// Feeds the animals from the barn, and gives the player what they produce. False when the barn has too little feed.
bool FeedAll(World& world, Player& me, int64_t shed, const std::vector<Animal>& animals, int64_t at) {
    const Amounts feed = FeedFor(animals, at);
    if (!me.Spend(feed)) return false;
    me.Give(ExtractsOf(world, me, animals));
    for (const Animal& animal : animals) {
        const double health = HealthOf(world, me, animal.id)["health"].Number();
        ChangeHealth(world, me, animal.id, health + healthFromFeeding);
        Feed(world, me, animal.id, at);
    }
    for (const auto& [asset, amount] : feed) me.Reward("feed", asset, amount);
    me.Count("feed", double(animals.size()));
    for (const Json& older : me.All("feeding")) {
        if (older["shed"].Integer() == shed) me.Remove("feeding", older["id"].Integer());
    }
    me.Add("feeding", FeedingRecord(shed, HeadCount(animals), GameTime::Write(at)));
    return true;
}

/// Two of the superheroes feed hungry animals while their powers work.
void FeedByHeroes(World& world, Player& player, int64_t since) {
    const int64_t now = world.time.Now();
    const int64_t seconds =
        std::max(PoweredSeconds(world, player, "ss", since), PoweredSeconds(world, player, "bls", since));
    if (seconds == 0) return;
    const int64_t end = std::min(now, LastFedAt(player, houseShed) + oneDay);
    for (const Json& shed : SeedData("rules")["sheds"].Items()) {
        const int64_t id = shed["id"].Integer();
        const int64_t hungryAt = std::max(LastFedAt(player, id) + oneDay, end - seconds);
        const std::vector<Animal> animals = AnimalsAtHome(world, player, id);
        if (id != houseShed && hungryAt <= end && !animals.empty()) FeedAll(world, player, id, animals, hungryAt);
    }
}

/// The healer gives each animal half a percent for each day on which her power works.
void HealByHero(World& world, Player& player, int64_t since) {
    constexpr double healthADay = 0.5;
    const int64_t seconds = PoweredSeconds(world, player, "hlr", since);
    if (seconds == 0) return;
    player.Count("healing seconds", double(seconds));
    if (player.Counter("healing seconds") < double(oneDay)) return;
    player.Count("healing seconds", -double(oneDay));
    for (const Json& health : player.All("health")) {
        ChangeHealth(world, player, health["asset"].Text(), health["health"].Number() + healthADay);
    }
}

void HelpByHeroes(World& world, Player& player) {
    Json helped = player.Only("helped");
    if (helped.IsNull()) helped = player.Add("helped", {{"_until", world.time.Text()}});
    const int64_t since = GameTime::Read(helped["_until"].Text());
    if (since == world.time.Now()) return;
    FeedByHeroes(world, player, since);
    HealByHero(world, player, since);
    player.Save("helped", helped.Set("_until", world.time.Text()));
}

}  // namespace

void CatchUp(World& world, Player& player) {
    for (const Json& pause : player.All("feedPause")) BringHome(world, player, pause);
    HelpByHeroes(world, player);
    for (const Json& health : player.All("health")) Weaken(world, player, health);
}

HttpReply GetSheds(Call&) {
    return Success({{"animalSheds", SeedData("rules")["sheds"]}});
}

HttpReply GetHealths(Call& call) {
    for (const Animal& animal : AnimalsOf(call.Me())) HealthOf(call.world, call.Me(), animal.id);
    return Success({{"animalHealths", Shown(call.Me().All("health"))}});
}

HttpReply GetFeedings(Call& call) {
    return Success({{"animalFeeds", FeedingsOfToday(call.world, call.Me())}});
}

HttpReply FeedShed(Call& call) {
    Player& me = call.Me();
    const int64_t shed = call.Integer("shedId");
    const std::vector<Animal> animals = AnimalsAtHome(call.world, me, shed);
    if (animals.empty()) return Refused("There is nobody in this shed to feed.");
    if (IsFedToday(call.world, me, shed)) return Refused("These animals have eaten today.");
    const int64_t now = call.world.time.Now();
    if (!FeedAll(call.world, me, shed, animals, now)) return Refused(me.WhatIsMissing(FeedFor(animals, now)));
    return Success({{"animalFeed", me.All("feeding").back()}, {"extracts", {{"cmilk", 0}, {"gc", 0}}}});
}

HttpReply GetFeedPauses(Call& call) {
    return Success({{"feedPauses", call.Me().All("feedPause")}});
}

HttpReply SetFeedPause(Call& call) {
    Player& me = call.Me();
    const std::string asset = call.Text("animalAssetId");
    const bool isLeaving = call.Integer("pause") == 1;
    const int64_t count = CountOf(me, asset);
    const Json& rule = RuleWhere("feeds", "assetId", asset);
    if (rule.IsNull() || count == 0) return Refused("You have no such animal.");
    const std::string now = call.world.time.Text();
    Json pause = me.FindBy("feedPause", "asset", asset);
    if (pause.IsNull()) {
        pause =
            me.Add("feedPause",
                   {{"createdAt", now}, {"updatedAt", now}, {"paused", false}, {"lastActionAt", ""}, {"asset", asset}});
    }
    if (pause["paused"].Bool() == isLeaving)
        return Refused(isLeaving ? "It grazes already." : "It is at home already.");
    const int64_t restDays = DaysOf(pause, "releaseTimeInterval", "proReleaseTimeInterval");
    if (isLeaving && GameTime::Read(pause["lastActionAt"].Text()) + restDays * oneDay > call.world.time.Now()) {
        return Refused("It has only just come home. Let it rest for a while.");
    }
    const Amounts fee{{"hvx", isLeaving ? rule["takes"]["hibernation_fee"].Number() * double(count) : 0}};
    if (!me.Spend(fee)) return Refused(me.WhatIsMissing(fee));
    me.Save("feedPause", pause.Set("paused", isLeaving).Set("lastActionAt", now).Set("updatedAt", now));
    if (!isLeaving) Feed(call.world, me, asset, call.world.time.Now());
    return Success({{"feedPause", pause}});
}

HttpReply GetHealthOffers(Call& call) {
    Json::List offers;
    for (const Animal& animal : AnimalsOf(call.Me())) {
        const double health = HealthOf(call.world, call.Me(), animal.id)["health"].Number();
        if (health >= lowHealth) continue;
        offers.push_back({{"asset_id", animal.id},
                          {"hvx_price", (100 - health) * priceOfOnePercent},
                          {"health", health},
                          {"restored_health", 100},
                          {"count", animal.count}});
    }
    return Success(offers);
}

HttpReply RestoreHealth(Call& call) {
    const std::string asset = call.Text("asset_id");
    const int64_t count = CountOf(call.Me(), asset);
    if (RuleWhere("feeds", "assetId", asset).IsNull() || count == 0) return Refused("You have no such animal.");
    const double health = HealthOf(call.world, call.Me(), asset)["health"].Number();
    if (health >= lowHealth) return Refused("It is healthy enough.");
    const Amounts price{{"hvx", (100 - health) * priceOfOnePercent * double(count)}};
    if (!call.Me().Spend(price)) return Refused(call.Me().WhatIsMissing(price));
    ChangeHealth(call.world, call.Me(), asset, 100);
    return Success({});
}

HttpReply GetHealthHistory(Call& call) {
    Json::List changes = call.Me().All("healthChange");
    std::reverse(changes.begin(), changes.end());
    return Success({{"history", call.Page(changes)}});
}

}  // namespace localserver::animals
