// The superhero house: rooms, powers, and eggs that take weeks to hatch.

#include "localserver/game/Heroes.h"

#include <fmt/format.h>

#include <algorithm>

#include "localserver/base/SeedData.h"
#include "localserver/game/Handlers.h"
#include "localserver/game/Rules.h"

namespace localserver {
namespace {

int64_t InRooms(const Player& player, std::string_view hero) {
    int64_t count = 0;
    for (const Json& room : player.All("room")) {
        count += room["maleSh"].Text() == hero || room["femaleSh"].Text() == hero;
    }
    return count;
}

bool IsAtWork(const Player& player, std::string_view hero) {
    const bool isPaused = player.FindBy("setting", "name", "sh_abilities_paused")["value"].Integer() != 0;
    return !isPaused && InRooms(player, hero) > 0;
}

}  // namespace

bool MayLeave(const Player& player, const Amounts& given) {
    return std::ranges::all_of(given, [&](const auto& part) {
        const int64_t busy = std::max(InRooms(player, part.first), RunningBreedings(player, part.first));
        return busy == 0 || player.Total(part.first) - part.second >= double(busy);
    });
}

int64_t PoweredSeconds(const World& world, const Player& player, std::string_view hero, int64_t since) {
    if (!IsAtWork(player, hero)) return 0;
    const int64_t fedAt = LastFedAt(player, houseShed);
    return std::max<int64_t>(0, std::min(world.time.Now(), fedAt + oneDay) - std::max(since, fedAt));
}

bool HasPower(const World& world, const Player& player, std::string_view hero) {
    return IsAtWork(player, hero) && LastFedAt(player, houseShed) + oneDay > world.time.Now();
}

}  // namespace localserver

namespace localserver::heroes {
namespace {

bool IsMale(const std::string& type) {
    return type.starts_with("male_");
}

int64_t RoomsOf(const Player& player) {
    const int64_t houses = PlacedCount(player, "house");
    int64_t rooms = 0;
    for (const Json& row : SeedData("launch")["settings"]["superhero_config"]["roomPerHouse"].Items()) {
        if (row["house"].Integer() <= houses) rooms = row["room"].Integer();
    }
    return rooms;
}

struct Place {
    const char* bed;
    const char* leftAt;
    std::string hero;
};

/// The bed that a request is about: it names the hero under "maleSh" or "femaleSh".
Place PlaceOf(const Call& call) {
    if (call.Has("maleSh")) return {"maleSh", "maleRemovedAt", call.Text("maleSh")};
    return {"femaleSh", "femaleRemovedAt", call.Text("femaleSh")};
}

}  // namespace

HttpReply GetRooms(Call& call) {
    return Success({{"rooms", call.Me().All("room")}});
}

HttpReply MoveIn(Call& call) {
    const Place place = PlaceOf(call);
    const std::string type = call.world.Asset(place.hero)["type"].Text();
    const int64_t number = call.Integer("roomNo");
    if (number < 1 || number > RoomsOf(call.Me())) return Refused("Your house has no such room yet.");
    if (type.empty() || IsMale(type) != (std::string_view(place.bed) == "maleSh"))
        return Refused("This bed isn't for them.");
    if (call.Me().Total(place.hero) < double(InRooms(call.Me(), place.hero) + 1)) {
        return Refused("All of them have a room already.");
    }
    Json room = call.Me().FindBy("room", "roomNo", number);
    if (room.IsNull()) {
        room = call.Me().Add(
            "room",
            {{"roomNo", number}, {"maleRemovedAt", ""}, {"femaleRemovedAt", ""}, {"maleSh", ""}, {"femaleSh", ""}});
    }
    if (!room[place.bed].Text().empty()) return Refused("Somebody sleeps there already.");
    call.Me().Save("room", room.Set(place.bed, place.hero));
    return Success({{"room", room}});
}

HttpReply MoveOut(Call& call) {
    const Place place = PlaceOf(call);
    Json room = call.Me().FindBy("room", "roomNo", call.Integer("roomNo"));
    if (place.hero.empty() || room[place.bed].Text() != place.hero) return Refused("They don't live in this room.");
    call.Me().Save("room", room.Set(place.bed, "").Set(place.leftAt, call.world.time.Text()));
    return Success({{"room", room}});
}

HttpReply GetBreedFeedAmounts(Call&) {
    const Json& rules = SeedData("rules")["breeding"];
    return Success({{"gen1A_feed", rules["gen1A_feed"]}, {"gen1B_feed", rules["gen1B_feed"]}});
}

namespace {

/// A random baby of that generation.
std::string Baby(World& world, const std::string& generation) {
    const char* category = generation == "GEN_1_A" ? "Sh Baby" : "sh baby b";
    std::vector<std::string> babies;
    for (const Json& asset : world.Assets()) {
        if (asset["category"].Text() == category) babies.push_back(asset["id"].Text());
    }
    return babies[size_t(world.Roll(0, int64_t(babies.size()) - 1))];
}

}  // namespace

HttpReply GetBreedings(Call& call) {
    Json::List breedings;
    for (Json& breeding : call.Me().All("breeding")) {
        for (const char* name : {"maleAsset", "femaleAsset", "babyAsset"}) {
            breeding.Set(name, call.world.Asset(breeding[name].Text()));
        }
        breedings.push_back(breeding);
    }
    return Success({{"breedings", breedings}});
}

HttpReply StartBreeding(Call& call) {
    const std::string male = call.Text("maleAssetId");
    const std::string female = call.Text("femaleAssetId");
    const Json& days = SeedData("rules")["breeding"]["days"][call.Text("type")];
    if (days.IsNull()) return Refused("There is no such generation.");
    const double feed =
        SeedData("rules")["breeding"][call.Text("type") == "GEN_1_A" ? "gen1A_feed" : "gen1B_feed"].Number();
    if (call.Number("feed") < feed) return Refused(fmt::format("Such an egg needs {:g} breed feed a day.", feed));
    for (const auto& [hero, isMale] : {std::pair{male, true}, std::pair{female, false}}) {
        const Json& asset = call.world.Asset(hero);
        if (asset["category"].Text() != "Super Hero" || IsMale(asset["type"].Text()) != isMale) {
            return Refused("It takes a male and a female superhero.");
        }
        if (call.Me().Available(hero) < double(RunningBreedings(call.Me(), hero) + 1)) {
            return Refused(call.world.AssetName(hero) + " has an egg to look after already.");
        }
    }
    const Json breeding = call.Me().Add("breeding", {{"totalDays", days},
                                                     {"type", call.Text("type")},
                                                     {"daysLeft", days},
                                                     {"startedAt", call.world.time.Text()},
                                                     {"readyAt", ""},
                                                     {"endedAt", ""},
                                                     {"cancelledAt", ""},
                                                     {"feed", call.Number("feed")},
                                                     {"babyAsset", ""},
                                                     {"houseAsset", "house"},
                                                     {"feedDate", ""},
                                                     {"maleAsset", male},
                                                     {"femaleAsset", female}});
    return Success({{"breeding", breeding}});
}

HttpReply GetBreedingFeedings(Call& call) {
    Json::List feedings;
    for (const Json& feeding : call.Me().All("breedingFeeding")) {
        if (feeding["breeding"].Integer() == call.Integer("id")) feedings.push_back(feeding);
    }
    return Success({{"feedings", feedings}});
}

/// Feeds an egg for today. An egg needs a number of days with food, however many days without any lie between them.
HttpReply FeedBreeding(Call& call) {
    Json breeding = call.Me().Find("breeding", call.Integer("id"));
    if (breeding.IsNull() || !breeding["endedAt"].Text().empty()) return Refused("This egg has hatched.");
    if (breeding["daysLeft"].Integer() == 0) return Refused("The egg is ready to hatch.");
    const std::string now = call.world.time.Text();
    if (breeding["feedDate"].Text().substr(0, 10) == now.substr(0, 10)) return Refused("Once a day is enough.");
    const Amounts feed{{"sbf", breeding["feed"].Number()}};
    if (!call.Me().Spend(feed)) return Refused(call.Me().WhatIsMissing(feed));
    const int64_t daysLeft = breeding["daysLeft"].Integer() - 1;
    breeding.Set("feedDate", now).Set("daysLeft", daysLeft).Set("readyAt", daysLeft == 0 ? now : "");
    call.Me().Save("breeding", breeding);
    return Success({{"feed", call.Me().Add("breedingFeeding", {{"createdAt", now},
                                                               {"updatedAt", now},
                                                               {"feedType", breeding["type"]},
                                                               {"feedAmount", breeding["feed"]},
                                                               {"breeding", breeding["id"]},
                                                               {"feedAsset", "sbf"}})}});
}

HttpReply AcknowledgeBreeding(Call& call) {
    Json breeding = call.Me().Find("breeding", call.Integer("id"));
    if (breeding.IsNull() || !breeding["endedAt"].Text().empty()) return Refused("This egg has hatched already.");
    if (breeding["readyAt"].Text().empty()) return Refused("The egg needs some more days.");
    const std::string baby = Baby(call.world, breeding["type"].Text());
    call.Me().Save("breeding", breeding.Set("babyAsset", baby).Set("endedAt", call.world.time.Text()));
    call.Me().Give({{baby, 1}});
    return Success({{"breeding", breeding}});
}

}  // namespace localserver::heroes
