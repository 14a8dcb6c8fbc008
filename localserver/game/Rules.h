#pragma once
/// The game's rules as plain functions over data/rules.json: what grows from what, what it takes, what it gives.

#include <string>
#include <string_view>

#include "localserver/game/Player.h"

namespace localserver {

/// The first row of a rule list whose member has that text; null when there is none.
const Json& RuleWhere(std::string_view list, std::string_view member, std::string_view value);

/// True for assets that a new player has on loan for some days.
bool IsOnTrial(const Json& asset);

/// The kind of object that stands on the farm for an asset. `AssetOfKind` goes the other way.
const Json& ObjectKindOf(std::string_view asset);
std::string AssetOfKind(int64_t objectKind);
/// How many objects of the asset stand on the farm.
int64_t PlacedCount(const Player& player, std::string_view asset);

const Json& LandCropRule(std::string_view seed);
const Json& TreeCropRule(std::string_view tree);
/// The number of plots in a land. A large land has twelve, which are sown as one.
int64_t PlotsOf(std::string_view land);
int64_t HarvestOf(std::string_view land, const Json& rule);
std::string WaterAssetOf(std::string_view land);
bool CanSow(std::string_view land, std::string_view seed);

/// Make and change crops in the form in which the game lists them.
Json SownCrop(const std::string& land, const Json& rule, int64_t positionId, const std::string& sownAt);
void WaterCrop(Json& crop, const Json& rule, int64_t now);
Json WateredTree(const Json& rule, int64_t positionId, int64_t now);

/// Counts the running breedings in which a superhero takes part.
int64_t RunningBreedings(const Player& player, std::string_view hero);

/// The record that all animals of a shed were fed.
Json FeedingRecord(int64_t shed, int64_t animalCount, const std::string& at);
/// The last time when the shed was fed; 0 when it never was.
int64_t LastFedAt(const Player& player, int64_t shed);

constexpr int64_t houseShed = 7;  ///< where the superheroes live

/// The total experience at which a level begins, and the level that a total has reached.
double ExperienceAt(int64_t level);
int64_t LevelOf(double experience);

}  // namespace localserver
