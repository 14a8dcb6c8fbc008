/*
 * Looks up rows in the rule data and works out from them what a crop takes, what it gives, when it
 * is ripe, and which level a total of experience has reached. Nothing here saves a record: the
 * functions return new ones or change the one passed in, and the caller stores them. A land crop
 * takes two steps, SownCrop and then WaterCrop, which sets the times that sowing left empty.
 * Breedings, feedings and placed objects are counted from the player's records at each call.
 */
#include "localserver/game/Rules.h"

#include <algorithm>

#include "localserver/base/SeedData.h"

namespace localserver {
namespace {

constexpr int64_t plotsOfLargeLand = 12;

}  // namespace

const Json& RuleWhere(std::string_view list, std::string_view member, std::string_view value) {
    return SeedData("rules")[list].ItemWhere(member, value);
}

bool IsOnTrial(const Json& asset) {
    // Goes by the start of the name alone, with its capital and space: "Trial Cow" is on loan,
    // "Trials" is not.
    return asset["name"].Text().starts_with("Trial ");
}

const Json& ObjectKindOf(std::string_view asset) {
    return RuleWhere("objectKinds", "asset", asset);
}

// The ids are numbers while RuleWhere looks for a text, hence the loop. An unknown kind gives "".
std::string AssetOfKind(int64_t objectKind) {
    for (const Json& kind : SeedData("rules")["objectKinds"].Items()) {
        if (kind["id"].Integer() == objectKind) return kind["asset"].Text();
    }
    return "";
}

// Positions hold the number of the object kind instead of the asset id, so the asset is translated
// first.
int64_t PlacedCount(const Player& player, std::string_view asset) {
    return player.CountBy("position", "objId", ObjectKindOf(asset)["id"].Integer());
}

const Json& LandCropRule(std::string_view seed) {
    return RuleWhere("landCrops", "srcAsset", seed);
}

const Json& TreeCropRule(std::string_view tree) {
    return RuleWhere("treeCrops", "srcAsset", tree);
}

int64_t PlotsOf(std::string_view land) {
    return land == "fcl" ? plotsOfLargeLand : 1;
}

// An "scl" land gives half a plot's crop, rounded up, and an "fcl" land gives that of all its
// plots. If a rule produces 5, these are (5 + 1) / 2 = 3 and 5 * 12 = 60.
int64_t HarvestOf(std::string_view land, const Json& rule) {
    const int64_t ofOnePlot = rule["cropsProduced"].Integer();
    return land == "scl" ? (ofOnePlot + 1) / 2 : ofOnePlot * PlotsOf(land);
}

std::string WaterAssetOf(std::string_view land) {
    return land == "oclt" ? "watert" : "water";
}

// Both or neither: "oclt" land takes only the seed "cost", and that seed grows on no other land.
bool CanSow(std::string_view land, std::string_view seed) {
    return (land == "oclt") == (seed == "cost");
}

// The empty times and the zero water mark a crop that is sown but not watered. "landAmount" stays
// 1 even for a large land, while the seeds are multiplied: 3 for a plot make 36.
Json SownCrop(const std::string& land, const Json& rule, int64_t positionId, const std::string& sownAt) {
    return {{"landAmount", 1},
            {"seedAmount", rule["seedRequired"].Integer() * PlotsOf(land)},
            {"waterAmount", 0},
            {"cropAmount", HarvestOf(land, rule)},
            {"seededAt", sownAt},
            {"wateredAt", ""},
            {"completedAt", ""},
            {"expiredAt", ""},
            {"cancelledAt", ""},
            {"positionId", positionId},
            {"landAsset", land},
            {"seedAsset", rule["srcAsset"]},
            {"cropAsset", rule["produceAsset"]}};
}

void WaterCrop(Json& crop, const Json& rule, int64_t now) {
    crop.Set("waterAmount", rule["waterRequired"].Integer() * PlotsOf(crop["landAsset"].Text()));
    crop.Set("wateredAt", GameTime::Write(now));
    // The rule gives hours, perhaps with a fraction. Multiplying before the cast keeps it: 1.5
    // hours become 5400 seconds.
    crop.Set("completedAt", GameTime::Write(now + int64_t(rule["harvestTime"].Number() * oneHour)));
}

// Trees have no sown stage: the record begins with the watering, and its amounts are not
// multiplied by plots.
Json WateredTree(const Json& rule, int64_t positionId, int64_t now) {
    return {{"waterAmount", rule["waterRequired"]},
            {"fruitAmount", rule["fruitsProduced"]},
            {"wateredAt", GameTime::Write(now)},
            {"completedAt", GameTime::Write(now + int64_t(rule["harvestTime"].Number() * oneHour))},
            {"expiredAt", ""},
            {"cancelledAt", ""},
            {"positionId", positionId},
            {"treeAsset", rule["srcAsset"]},
            {"fruitAsset", rule["produceAsset"]}};
}

int64_t RunningBreedings(const Player& player, std::string_view hero) {
    int64_t count = 0;
    for (const Json& breeding : player.All("breeding")) {
        const bool isRunning = breeding["endedAt"].Text().empty();
        // An empty "endedAt" means that the breeding still runs. The hero may be either parent,
        // and a breeding adds one at most.
        count += isRunning && (breeding["maleAsset"].Text() == hero || breeding["femaleAsset"].Text() == hero);
    }
    return count;
}

Json FeedingRecord(int64_t shed, int64_t animalCount, const std::string& at) {
    return {{"createdAt", at}, {"updatedAt", at},       {"animalCount", animalCount},
            {"feededAt", at},  {"status", "completed"}, {"shed", shed}};
}

int64_t LastFedAt(const Player& player, int64_t shed) {
    int64_t fedAt = 0;
    for (const Json& feeding : player.All("feeding")) {
        if (feeding["shed"].Integer() == shed) fedAt = std::max(fedAt, GameTime::Read(feeding["createdAt"].Text()));
    }
    return fedAt;
}

// A row's "_total" is where its level ends and the next begins. With totals of 100 and 250 for
// levels 1 and 2, level 1 begins at 0, level 2 at 100 and level 3 at 250. The last matching row
// wins, so the rows must be in rising order.
double ExperienceAt(int64_t level) {
    double total = 0;
    for (const Json& row : SeedData("rules")["levels"].Items()) {
        if (row["level"].Integer() < level) total = row["_total"].Number();
    }
    return total;
}

int64_t LevelOf(double experience) {
    int64_t level = 1;
    for (const Json& row : SeedData("rules")["levels"].Items()) {
        if (experience >= row["_total"].Number()) level = row["level"].Integer() + 1;
    }
    // Passing the last total would give a level beyond the table, so the result stops at the
    // number of rows. With totals of 100 and 250, an experience of 260 gives 3, which is cut to 2.
    return std::min(level, int64_t(SeedData("rules")["levels"].Items().size()));
}

}  // namespace localserver
