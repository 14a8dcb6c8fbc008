// The farm itself: its name and place, the player's goods, and where everything stands.

#include <algorithm>
#include <charconv>
#include <cmath>

#include "localserver/base/SeedData.h"
#include "localserver/game/CatchUp.h"
#include "localserver/game/Handlers.h"
#include "localserver/game/Rules.h"
#include "localserver/game/Storage.h"

namespace localserver::farm {
namespace {

// Both lengths are compared with std::string::size(), so they count bytes: a letter that takes two
// bytes in UTF-8 uses up two of the 40.
constexpr size_t longestName = 40;
constexpr size_t longestPosition = 200;
constexpr size_t mostFound = 50;

// Loads one Player per owner and takes that player's single farm. The query has no ORDER BY, so
// callers can't rely on the order. The name check and both searches walk this whole list on each
// call.
Json::List AllFarms(World& world) {
    Json::List farms;
    for (const SqlRow& row : world.database.Run("SELECT DISTINCT player FROM records WHERE kind = 'farm'")) {
        farms.push_back(Player(world, row.Integer(0)).Only("farm"));
    }
    return farms;
}

// Returns the text to refuse with, or "" when the name can be used. CreateFarm, UpdateFarm and
// SetName call it before they save anything.
std::string WhatIsWrongWithName(Call& call) {
    const std::string name = call.Text("name");
    // Catches the empty name as well as one of spaces only, as neither has a character other than
    // a space.
    if (name.find_first_not_of(' ') == std::string::npos) return "Your farm needs a name.";
    if (name.size() > longestName) return "This name doesn't fit on the sign.";
    if (name == call.Me().Only("farm")["name"].Text()) return "";  // unchanged: another farm's may differ only by case
    for (const Json& farm : AllFarms(call.world)) {
        // The player's own farm is left out, so a change from "Oak" to "OAK" isn't refused because
        // of itself.
        if (IsSameWord(farm["name"].Text(), name) && farm["player"].Integer() != call.Me().id()) {
            return "Another farm has this name. Please try another one.";
        }
    }
    return "";
}

std::string NewFarmCode() {
    std::string code = RandomHex(3);
    // The lambda takes an unsigned char because std::toupper is undefined for negative values,
    // which a plain char can hold.
    std::transform(code.begin(), code.end(), code.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return code;
}

bool IsOnEarth(const std::string& lat, const std::string& lng) {
    const auto isWithin = [](const std::string& text, double limit) {
        double degrees = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), degrees);
        // The whole text must be a number: "12.5N" stops before its end and fails, and so does "
        // 12", as from_chars skips no spaces. The limits themselves count as valid, while "nan"
        // fails the comparison.
        return error == std::errc() && end == text.data() + text.size() && std::abs(degrees) <= limit;
    };
    return isWithin(lat, 90) && isWithin(lng, 180);
}

/// Changes the player's farm, or makes it.
HttpReply SaveFarm(Call& call, const Json& changes) {
    Json farm = call.Me().Only("farm");
    if (farm.IsNull()) {
        farm = call.Me().Add(
            "farm", {{"name", ""}, {"latLng", ""}, {"lat", ""}, {"lng", ""}, {"code", ""}, {"description", ""}});
    }
    // Only the members in the changes are overwritten. That is how SetName and UpdateFarm leave
    // the place and the code alone.
    for (const auto& [name, value] : changes.Members()) farm.Set(name, value);
    call.Me().Save("farm", farm);
    return Success({{"farm", farm}});
}

struct Balance {
    std::string asset;
    double available;
    double locked;
};

// Row values are read by their index in the SELECT, so its columns and these reads must change
// together. The order by asset also decides the ids that GetBalances hands out.
std::vector<Balance> Balances(World& world, const Player& player) {
    std::vector<Balance> balances;
    for (const SqlRow& row : world.database.Run(
             "SELECT asset, available, locked FROM balances WHERE player = ? ORDER BY asset", {player.id()})) {
        balances.push_back({row.Text(0), row.Number(1), row.Number(2)});
    }
    return balances;
}

}  // namespace

HttpReply GetFarm(Call& call) {
    const Json farm = call.Me().Only("farm");
    // A player without a farm gets a success with no "farm" member, not a refusal.
    return Success(farm.IsNull() ? Json(Json::Object()) : Json{{"farm", farm}});
}

/// Marks the farm on the map. The farm gets its code with its first place, and keeps it wherever it moves.
HttpReply CreateFarm(Call& call) {
    const std::string problem = WhatIsWrongWithName(call);
    if (!problem.empty()) return Refused(problem);
    const std::string lat = call.Text("lat");
    const std::string lng = call.Text("lng");
    if (!IsOnEarth(lat, lng)) return Refused("There is no such place on the map.");
    // Read before saving, because SaveFarm overwrites the code with whatever is passed on here.
    const std::string code = call.Me().Only("farm")["code"].Text();
    return SaveFarm(call, {{"name", call.Text("name")},
                           {"latLng", lat + "," + lng},
                           {"lat", lat},
                           {"lng", lng},
                           {"code", code.empty() ? NewFarmCode() : code},
                           {"description", call.Text("description")}});
}

HttpReply UpdateFarm(Call& call) {
    const std::string problem = WhatIsWrongWithName(call);
    if (!problem.empty()) return Refused(problem);
    return SaveFarm(call, {{"name", call.Text("name")}, {"description", call.Text("description")}});
}

HttpReply SetName(Call& call) {
    const std::string problem = WhatIsWrongWithName(call);
    if (!problem.empty()) return Refused(problem);
    return SaveFarm(call, {{"name", call.Text("name")}});
}

HttpReply SearchByPlace(Call& call) {
    constexpr double roundAboutDegrees = 5;
    Json::List found;
    for (const Json& farm : AllFarms(call.world)) {
        // Measures in plain degrees, as on a flat map. From 50/10, a farm at 52/13 is about 3.6
        // away and found; one at 53/14 is exactly 5 away and not. Farms without a place, such as
        // those first made by SetName, have an empty "lat" and are skipped.
        const bool isNear =
            !farm["lat"].Text().empty() && std::hypot(farm["lat"].Number() - call.Number("lat"),
                                                      farm["lng"].Number() - call.Number("lng")) < roundAboutDegrees;
        // Keeps the first 50 in the order of AllFarms, which needn't be the nearest.
        if (isNear && found.size() < mostFound) found.push_back(farm);
    }
    return Success({{"farms", found}});
}

HttpReply SearchByCode(Call& call) {
    Json::List found;
    for (const Json& farm : AllFarms(call.world)) {
        const std::string& code = farm["code"].Text();
        // Farms that were never placed have an empty code; without the first test, a search for ""
        // could match them all.
        if (!code.empty() && IsSameWord(code, call.Text("code"))) found.push_back(farm);
    }
    return Success({{"farms", found}});
}

HttpReply GetDetails(Call& call) {
    // The request's id is that of the farm's record, not of the player, so the owner has to be
    // looked up first.
    const auto rows =
        call.world.database.Run("SELECT player FROM records WHERE id = ? AND kind = 'farm'", {call.Integer("id")});
    if (rows.empty()) return Refused("This farm has moved away.");
    Player owner(call.world, rows[0].Integer(0));
    // Must come before the reads below, so that the reply shows the owner's state after catching
    // up.
    CatchUp(call.world, owner);
    Json::List accounts;
    for (const Balance& balance : Balances(call.world, owner)) {
        accounts.push_back({{"balance", balance.available},
                            {"locked", balance.locked},
                            {"player", owner.id()},
                            {"asset", balance.asset}});
    }
    return Success({{"player", AsNeighbour(owner)},
                    {"farm", owner.Only("farm")},
                    {"accounts", accounts},
                    {"animalHealths", Shown(owner.All("health"))},
                    {"landCrops", owner.All("landCrop")},
                    {"treeCrops", owner.All("treeCrop")},
                    {"objPositions", owner.All("position")},
                    {"shRooms", owner.All("room")},
                    {"storageCollects", StoragesOf(call.world, owner)}});
}

HttpReply GetBalances(Call& call) {
    Json::List balances;
    for (const Balance& balance : Balances(call.world, call.Me())) {
        const Json& asset = call.world.Asset(balance.asset);
        if (asset.IsNull()) continue;
        // The ids are just numbers within this reply: 1, 2, 3, without gaps for skipped assets.
        // The same asset can get another id once the player owns more kinds.
        balances.push_back({{"id", int64_t(balances.size()) + 1},
                            {"balance", balance.available},
                            {"locked", balance.locked},
                            {"player", call.Me().id()},
                            {"asset", asset}});
    }
    return Success({{"balances", balances}});
}

HttpReply GetObjectKinds(Call&) {
    return Success({{"objects", SeedData("rules")["objectKinds"]}});
}

HttpReply GetPositions(Call& call) {
    return Success({{"positions", call.Me().All("position")}});
}

namespace {

/// Reads a number such as "x" from a position's text; 0 when it isn't there. Some clients leave out the quotes.
double NumberIn(const std::string& position, char name) {
    // Looks for both spellings, x: and "x":, and takes the earlier. A missing one gives npos, the
    // largest value, so min picks the one that is there. In {"x":12.5,"y":3} the match is at 1,
    // the colon at 4, and reading from 5 stops at the comma with 12.5.
    const size_t at = std::min(position.find(std::string{name, ':'}), position.find(std::string{name, '"', ':'}));
    if (at == std::string::npos) return 0;
    const size_t begin = position.find(':', at) + 1;
    double number = 0;
    const auto [end, error] = std::from_chars(&position[begin], position.data() + position.size(), number);
    // Something unreadable after the colon becomes infinite, so IsPosition refuses it instead of
    // taking it for 0.
    return error == std::errc() ? number : HUGE_VAL;
}

/// Checks a position's text. Objects must not stand too far away, as neighbours see them, too.
bool IsPosition(const std::string& text) {
    constexpr double farthest = 200;
    // A missing x, y or d counts as 0 and passes. For d there is no limit, it only has to be
    // finite.
    return text.starts_with('{') && text.size() <= longestPosition && std::abs(NumberIn(text, 'x')) <= farthest &&
           std::abs(NumberIn(text, 'y')) <= farthest && std::isfinite(NumberIn(text, 'd'));
}

/// True for sheds, which belong to the farm from the start. Everything else must be in the barn to be placed.
bool IsPartOfFarm(const std::string& asset) {
    return ObjectKindOf(asset)["type"].Text() == "shed";
}

bool HasCropOn(const Player& player, int64_t position) {
    return !player.FindBy("landCrop", "positionId", position).IsNull() ||
           !player.FindBy("treeCrop", "positionId", position).IsNull();
}

}  // namespace

HttpReply CreatePosition(Call& call) {
    const std::string asset = AssetOfKind(call.Integer("objId"));
    if (asset.empty() || !IsPosition(call.Text("position"))) return Refused("This can't stand on a farm.");
    // Lock comes after the other checks because it changes the player's goods: a request refused
    // earlier leaves nothing locked. Sheds skip it, and RemovePosition must make the same
    // exception.
    if (!IsPartOfFarm(asset) && !call.Me().Lock(asset)) {
        return Refused("There is no " + call.world.AssetName(asset) + " left in your barn.");
    }
    const Json position =
        call.Me().Add("position", {{"position", call.Text("position")}, {"objId", call.Integer("objId")}});
    BeginFilling(call.world, call.Me(), asset);
    return Success({{"position", position}});
}

HttpReply UpdatePosition(Call& call) {
    // Searches only the caller's own records, so the id of something on another farm is refused
    // here.
    Json position = call.Me().Find("position", call.Integer("positionId"));
    if (position.IsNull()) return Refused("This isn't on your farm any more.");
    if (!IsPosition(call.Text("position"))) return Refused("It can't stand there.");
    call.Me().Save("position", position.Set("position", call.Text("position")));
    return Success({{"position", position}});
}

HttpReply UpdateAllPositions(Call& call) {
    const Json::List& places = call.values["list"].Items();
    // Bounds the work by what the player has placed.
    if (places.size() > call.Me().All("position").size()) return Refused("There isn't that much on your farm.");
    for (const Json& entry : places) {
        Json position = call.Me().Find("position", entry["positionId"].Integer());
        // A bad entry is skipped without stopping the others. The reply lists all positions as
        // stored, which shows the client what was taken. If an id comes twice, the last valid
        // entry wins.
        if (position.IsNull() || !IsPosition(entry["position"].Text())) continue;
        call.Me().Save("position", position.Set("position", entry["position"]));
    }
    return GetPositions(call);
}

HttpReply RemovePosition(Call& call) {
    const Json position = call.Me().Find("position", call.Integer("positionId"));
    if (position.IsNull()) return Refused("This isn't on your farm any more.");
    // Crops refer to their position by id, so removing it first would leave them pointing at
    // nothing.
    if (HasCropOn(call.Me(), position["id"].Integer())) return Refused("Something is growing there. Harvest it first.");
    const std::string asset = AssetOfKind(position["objId"].Integer());
    call.Me().Remove("position", position["id"].Integer());
    // Undoes the Lock of CreatePosition. Sheds were never locked, so there is nothing to give
    // back.
    if (!IsPartOfFarm(asset)) call.Me().Unlock(asset);
    return Success({});
}

}  // namespace localserver::farm
