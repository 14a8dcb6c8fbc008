/*
 * Creates accounts and fills them with farms from seed data, both for the server's own player and
 * for the neighbours. `SetUpWorld` is the entry at start: on an empty database it makes the own
 * account and then each neighbour, on an older one it migrates, all in one transaction. Each
 * account goes through `MakeAccount`, gets its account details and experience, and only then its
 * farm from `SetUpFarm`, because the farm's settings copy the account's creation date. Within
 * `SetUpFarm`, balances come first, since placing an object locks a unit of it, and crops and
 * trees need the ids of the placed objects.
 */
#include "localserver/game/NewAccount.h"

#include "localserver/base/SeedData.h"
#include "localserver/game/Rules.h"

namespace localserver {
namespace {

// Turns an offset into a time by filling a placeholder: "-20h" becomes "{now-20h}", and "" gives
// the present time.
std::string After(const World& world, const std::string& offset) {
    return world.FilledText("{now" + offset + "}");
}

// `SetBalance` replaces the whole row, so this has to run before `Place` moves units from
// available to locked.
void SetUpBalances(Player& player, const Json& farm) {
    for (const auto& [asset, amount] : farm["balances"].Members()) player.SetBalance(asset, amount.Number());
}

// An entry holds the asset, x, y and d, in this order. The position itself is stored as JSON text
// inside the record, not as an object.
void Place(Player& player, const Json& placed) {
    const std::string& asset = placed.Items()[0].Text();
    const Json place = {{"x", placed.Items()[1]}, {"y", placed.Items()[2]}, {"d", placed.Items()[3]}};
    // An object stands on the farm only if the balance covers it. An entry without a free unit is
    // skipped, and crops or trees meant for it then find no place either.
    if (!player.Lock(asset)) return;
    player.Add("position", {{"position", place.Write()}, {"objId", ObjectKindOf(asset)["id"]}});
}

/// Sows a field. The farm file names land, seed and the time since the field was watered; "" waits for water.
void Sow(World& world, Player& player, const Json& position, const Json& crop) {
    const std::string& land = crop.Items()[0].Text();
    const std::string& wateredAgo = crop.Items()[2].Text();
    const Json& rule = LandCropRule(crop.Items()[1].Text());
    // A dry field still needs a time of sowing, so it counts as sown ten minutes ago.
    Json record =
        SownCrop(land, rule, position["id"].Integer(), After(world, wateredAgo.empty() ? "-10m" : wateredAgo));
    // Sowing and watering share one moment: with "-3h" the field was sown and watered three hours
    // ago. The time is read back from the record so that the two can't differ.
    if (!wateredAgo.empty()) WaterCrop(record, rule, GameTime::Read(record["seededAt"].Text()));
    player.Add("landCrop", record);
}

void WaterTree(World& world, Player& player, const Json& position, const Json& tree) {
    const Json& rule = TreeCropRule(tree.Items()[0].Text());
    player.Add("treeCrop",
               WateredTree(rule, position["id"].Integer(), GameTime::Read(After(world, tree.Items()[1].Text()))));
}

/// Calls `use` for each entry, with the next object of its kind that stands on the farm.
template <class Use>
void ForEachOnItsPlace(const Json::List& entries, const Json::List& positions, const Use& use) {
    // Keeps two entries of the same kind off one object: the first gets the earliest placed object
    // of its kind, the second the next one. An entry that finds no free object is dropped without
    // an error.
    std::vector<bool> isTaken(positions.size());
    for (const Json& entry : entries) {
        const int64_t kind = ObjectKindOf(entry.Items()[0].Text())["id"].Integer();
        for (size_t i = 0; i < positions.size(); ++i) {
            if (isTaken[i] || positions[i]["objId"].Integer() != kind) continue;
            isTaken[i] = true;
            use(positions[i], entry);
            break;
        }
    }
}

void SetUpFields(World& world, Player& player, const Json& farm) {
    for (const Json& placed : farm["placed"].Items()) Place(player, placed);
    // Read back from the database because the crops and trees refer to the ids that the positions
    // got there. `All` sorts by id, so the objects come in the order of the farm file.
    const Json::List positions = player.All("position");
    ForEachOnItsPlace(farm["crops"].Items(), positions,
                      [&](const Json& position, const Json& crop) { Sow(world, player, position, crop); });
    ForEachOnItsPlace(farm["trees"].Items(), positions,
                      [&](const Json& position, const Json& tree) { WaterTree(world, player, position, tree); });
}

void SetUpAnimals(World& world, Player& player, const Json& farm) {
    for (const Json& fed : farm["fed"].Items()) {
        player.Add("feeding", FeedingRecord(fed.Items()[0].Integer(), 1, After(world, fed.Items()[1].Text())));
    }
    for (const auto& [asset, health] : farm["health"].Members()) {
        // The first loss of health is due a day from now, however long ago the animals were fed.
        player.Add("health", {{"asset", asset}, {"health", health}, {"_weakensAt", world.time.Text(oneDay)}});
    }
    for (const Json& asset : farm["grazing"].Items()) {
        const std::string since = After(world, "-20h");
        player.Add(
            "feedPause",
            {{"createdAt", since}, {"updatedAt", since}, {"paused", true}, {"lastActionAt", since}, {"asset", asset}});
    }
}

/// Adds a feeding for each day on which an egg has been fed.
void SetUpEggFeedings(Player& player) {
    for (const Json& egg : player.All("breeding")) {
        // Counts down so that the oldest feeding is added first and the last one falls on
        // `feedDate`. With 5 days in total and 2 left, three feedings are added: two days before
        // `feedDate`, one day before it, and on it. An egg with all its days left gets none.
        for (int64_t day = egg["totalDays"].Integer() - egg["daysLeft"].Integer(); day > 0; --day) {
            const std::string at = GameTime::Write(GameTime::Read(egg["feedDate"].Text()) - (day - 1) * oneDay);
            player.Add("breedingFeeding", {{"createdAt", at},
                                           {"updatedAt", at},
                                           {"feedType", egg["type"]},
                                           {"feedAmount", egg["feed"]},
                                           {"breeding", egg["id"]},
                                           {"feedAsset", "sbf"}});
        }
    }
}

void SetUpRest(World& world, Player& player, const Json& farm) {
    const Json begun = player.Account()["created_at"];  // the settings are as old as the account
    for (const auto& [name, value] : farm["settings"].Members()) {
        player.Add("setting",
                   {{"updatedAt", begun}, {"name", name}, {"value", value.Scalar()}, {"playerId", player.id()}});
    }
    for (const auto& [asset, since] : farm["storages"].Members()) {
        player.Add("storage", {{"_asset", asset}, {"_emptySince", After(world, since.Items()[0].Text())}});
    }
    for (const Json& room : farm["rooms"].Items()) {
        player.Add("room", {{"roomNo", room.Items()[0]},
                            {"maleRemovedAt", ""},
                            {"femaleRemovedAt", ""},
                            {"maleSh", room.Items()[1]},
                            {"femaleSh", room.Items()[2]}});
    }
    const Json underWay = world.Filled(farm["underWay"]);
    // The member names serve as record kinds, so a farm file can start any kind of record without
    // a change here.
    for (const auto& [kind, records] : underWay.Members()) {
        for (const Json& record : records.Items()) player.Add(kind, record);
    }
    SetUpEggFeedings(player);
    // `Count` adds to what is there: an "xp" entry among the counters would come on top of the
    // experience that the account got before its farm.
    for (const auto& [name, amount] : farm["counters"].Members()) player.Count(name, amount.Number());
    player.Add("weeds", {{"weedsCleared", 0},
                         {"_spots", farm["weeds"]},
                         {"hvxValueRewarded", 0},
                         {"lastWeedsPlaced", world.time.Text()}});
}

// Latitude and longitude are stored twice, apart and joined as in "52.1,4.3", so a change has to
// reach both forms.
void NameFarm(Player& player, const Json& farm) {
    player.Add("farm", {{"name", farm["name"]},
                        {"latLng", farm["lat"].Text() + "," + farm["lng"].Text()},
                        {"lat", farm["lat"]},
                        {"lng", farm["lng"]},
                        {"code", farm["code"]},
                        {"description", farm["description"].Text()}});
}

/// Marks the farm as laid out for the present terrain: otherwise its owner's first visit would move the fields.
void MarkAsLaidOut(Player& neighbour) {
    constexpr const char* settingName = "terrain_3d_v1_positions_set";
    // Makes a repeated call harmless. `MigrateDatabase` relies on this, and a layout may bring the
    // setting itself.
    if (!neighbour.FindBy("setting", "name", settingName).IsNull()) return;
    const Json since = neighbour.Account()["created_at"];
    neighbour.Add("setting",
                  {{"updatedAt", since}, {"name", settingName}, {"value", "1"}, {"playerId", neighbour.id()}});
}

void SetUpNeighbour(World& world, const Json& person) {
    Player player = MakeAccount(world, {.email = person["email"].Text(),
                                        .password = person["password"].Text(),
                                        .firstName = person["first"].Text(),
                                        .lastName = person["last"].Text(),
                                        .country = person["country"].Text()});
    // `NameFarm` expects the farm's name under "name", while a person's entry has it under "farm";
    // the copy leaves the seed data as it is.
    Json farm = person;
    farm.Set("name", person["farm"]);
    NameFarm(player, farm);
    // Experience and `xpLvlPre` come from the same level, so that the two agree from the start.
    player.Count("xp", ExperienceAt(person["level"].Integer()));
    Json account = player.Account();
    account.Set("created_at", After(world, "-300d")).Set("xpLvlPre", person["level"]);
    if (person.Has("state")) account.Set("state", person["state"]);
    // Must be saved before the next two calls, which read `created_at` from the database for the
    // settings they add. Otherwise these would carry today's date.
    player.SaveAccount(account);
    // Layouts are looked up by name, so several neighbours can share one.
    SetUpFarm(world, player, SeedData("people")["layouts"][person["layout"].Text()]);
    MarkAsLaidOut(player);
}

/// Adds deposits, withdrawals and addresses from before the server's first start.
void SetUpWallet(World& world, Player& player) {
    const Json market = world.Filled(SeedData("market"));
    for (const Json& row : market["deposits"].Items()) {
        player.Add("deposit", {{"amount", row["amount"]},
                               {"fee", "0.0"},
                               {"txid", RandomHex(32)},
                               {"created_at", row["at"]},
                               {"state", row["state"]},
                               {"currency", row["currency"]},
                               {"_arrivesAt", row["arrives"].Text()}});
    }
    for (const Json& currency : market["depositAddresses"].Items()) {
        player.Add("depositAddress", {{"currency", currency}});
    }
    // Each withdrawal goes to the address of the first beneficiary, so the seed data needs at
    // least one as soon as it lists withdrawals.
    for (const Json& row : market["withdrawals"].Items()) {
        player.Add("withdrawal", {{"amount", row["amount"]},
                                  {"fee", row["fee"]},
                                  {"blockchain_txid", RandomHex(32)},
                                  {"created_at", row["at"]},
                                  {"updated_at", row["at"]},
                                  {"state", row["state"]},
                                  {"currency", row["currency"]},
                                  {"rid", market["beneficiaries"].Items()[0]["address"]},
                                  {"note", ""}});
    }
    for (const Json& row : market["beneficiaries"].Items()) {
        player.Add("beneficiary", {{"name", row["name"]},
                                   {"description", row["description"]},
                                   {"currency", row["currency"]},
                                   {"state", row["state"]},
                                   {"data", {{"address", row["address"]}}},
                                   {"_pin", RandomCode()}});
    }
}

void SetUpOwnAccount(World& world, const Json& farm) {
    const Json& data = farm["account"];
    Player player = MakeAccount(world, {.email = data["email"].Text(),
                                        .password = data["password"].Text(),
                                        .firstName = data["first"].Text(),
                                        .lastName = data["last"].Text(),
                                        .country = data["country"].Text()});
    // `MakeAccount` has stored general values; this overwrites those that the farm file knows
    // better and keeps the rest. Saving comes before `SetUpFarm`, which reads the date of joining.
    Json account = player.Account();
    account.Set("created_at", After(world, data["joined"].Text()));
    account.Set("referral_code", data["referral"]);
    account.Set("xpLvlPre", data["level"]);
    account.Set("_needsCode", false);  // a player alone on a machine has no mail box to look into
    player.SaveAccount(account);
    player.Count("xp", data["xp"].Number());
    NameFarm(player, farm["farm"]);
    SetUpFarm(world, player, farm);
    SetUpWallet(world, player);
}

/// Version of the database: "1" since neighbours have mills, "2" since their farms are marked as laid out.
constexpr const char* formatVersion = "2";

// Runs all steps whatever the old version was, so each has to check first whether its work is done
// already. A new step needs such a check as well, and a new `formatVersion` to make it run.
void MigrateDatabase(World& world) {
    for (const SqlRow& row : world.database.Run("SELECT id FROM accounts")) {
        Player neighbour(world, row.Integer(0));
        if (!IsNeighbour(neighbour.id())) continue;
        // `Total` includes locked units, so a mill that stands on the farm counts and no second
        // one is given.
        if (neighbour.Total("fm") < 1) neighbour.Give({{"fm", 1}});
        MarkAsLaidOut(neighbour);
    }
}

}  // namespace

// Writes only the row in `accounts`; balances, records and counters are left to the caller. The
// details are starting values that callers may replace through `SaveAccount`.
Player MakeAccount(World& world, const AccountData& data) {
    const std::string now = world.time.Text();
    const Json details = {{"first_name", data.firstName},
                          {"last_name", data.lastName},
                          {"country", data.country},
                          {"role", "member"},
                          {"level", 3},
                          {"otp", false},
                          {"state", "active"},
                          {"referral_uid", data.referredBy},
                          {"referral_code", RandomHex(4)},
                          {"created_at", now},
                          {"updated_at", now},
                          {"kyc", "not_started"},
                          {"xpLvlPre", 1},
                          {"_needsCode", true}};
    // An account without an address gets NULL instead of "", since SQL doesn't treat NULLs as
    // equal: many such accounts can exist side by side even where addresses must be unique.
    const SqlValue email = data.email.empty() ? SqlValue(nullptr) : SqlValue(data.email);
    world.database.Run(
        "INSERT INTO accounts (uid, email, password, details) VALUES (?, ?, ?, ?)",
        {"HV" + RandomHex(5), email, data.password.empty() ? "" : HashPassword(data.password), details.Write()});
    // The id is that of the latest insert, so no other insert may come between.
    return Player(world, world.database.LastId());
}

// Meant for a fresh account and to be called once: a second call would add all records and
// counters again.
void SetUpFarm(World& world, Player& player, const Json& farm) {
    SetUpBalances(player, farm);
    SetUpFields(world, player, farm);
    SetUpAnimals(world, player, farm);
    SetUpRest(world, player, farm);
}

bool IsNeighbour(int64_t player) {
    // Goes by id alone: with a `firstPlayer` of 1 and three neighbours in the seed data, ids 2, 3
    // and 4 are neighbours. For an existing database, the seed list must therefore keep its
    // length, or accounts made later would fall into the range.
    return player > firstPlayer && player <= firstPlayer + int64_t(SeedData("people")["neighbours"].Items().size());
}

void SetUpWorld(World& world, const Json& ownFarm) {
    // Holds all the work together until `Commit`. A world that was only half made would pass for a
    // finished one at the next start, as the check below looks for just one account.
    Transaction transaction(world.database);
    if (world.database.Run("SELECT 1 FROM accounts LIMIT 1").empty()) {
        // The own account has to be made before the neighbours, because `IsNeighbour` expects
        // their ids directly after the first player's.
        SetUpOwnAccount(world, ownFarm);
        for (const Json& person : SeedData("people")["neighbours"].Items()) SetUpNeighbour(world, person);
    } else if (world.Kept("version") != formatVersion) {
        MigrateDatabase(world);
    }
    world.Keep("version", formatVersion);
    transaction.Commit();
}

}  // namespace localserver
