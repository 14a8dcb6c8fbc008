#include "crops_animals/sheds/ShedNeeds.h"

#include <algorithm>

#include "core/HV_Timer.h"
#include "core/ports/SuperheroHouse.h"
#include "core/ports/Tutorial.h"
#include "crops_animals/sheds/ShedKind.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

const FeedConfig* FindRule(const LaunchData& launchData, const std::string& animalId) {
    for (const FeedConfig& rule : launchData.feedConfigNew) {
        if (EqualsIgnoreCase(rule.assetId, animalId)) return &rule;
    }
    return nullptr;
}

/// Half an animal is none, whether or not it can be sold.
int CountOf(const std::string& animalId) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    return int(WholePart(catalogue->GetAvailableBal(animalId)) + WholePart(catalogue->GetLockedBal(animalId)));
}

/// Superheroes who look after an egg don't eat at home.
int CountEaters(int shedId, const std::string& animalId) {
    const int breeding = shedId == superheroHouseId ? superheroHousePort.runningBreedings(animalId) : 0;
    return CountOf(animalId) - breeding;
}

/// In the tutorial every day is the same.
const std::vector<FeedData>& FeedOfToday(const FeedConfig& rule) {
    return !IsInTutorial() && IsSunday() ? rule.takesWithDifficulty.sun : rule.takesWithDifficulty.other;
}

float& AmountOf(OrderedMap<float>& amounts, const std::string& assetId) {
    for (auto& [known, amount] : amounts) {
        if (known == assetId) return amount;
    }
    return amounts.emplace_back(assetId, 0.0F).second;
}

std::vector<std::string> AnimalsAtHome(int shedId) {
    std::vector<std::string> animals;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    for (const AssetInfo& animal : catalogue->GetAssetsDataInShed(shedId)) {
        if (!catalogue->GetIsAnimalFeedPause(animal.id)) animals.push_back(animal.id);
    }
    return animals;
}

}  // namespace

bool IsSunday() {
    const TimeConfig& start = AllAssetsData::instance()->launchData->timeConfig;
    const DateTime today = HV_Timer::instance()->GetCurrentTime().StartOfDay();
    const bool isStillThatDay = start.currentTime.empty() || DateTime::Parse(start.currentTime).StartOfDay() == today;
    return isStillThatDay ? EqualsIgnoreCase(start.todayName, "sunday") : today.Weekday() == 0;
}

OrderedMap<float> GetRequiredFeed(int shedId) {
    OrderedMap<float> needs;
    const Shared<LaunchData> launchData = AllAssetsData::instance()->launchData;
    for (const std::string& animal : AnimalsAtHome(shedId)) {
        const FeedConfig* rule = FindRule(*launchData, animal);
        const int count = CountEaters(shedId, animal);
        if (!rule || count <= 0) continue;
        for (const FeedData& feed : FeedOfToday(*rule)) {
            AmountOf(needs, feed.assetId) += feed.count * float(count);
        }
    }
    return needs;
}

std::vector<std::string> GetExtracts(int shedId) {
    std::vector<std::string> extracts;
    const Shared<LaunchData> launchData = AllAssetsData::instance()->launchData;
    for (const std::string& animal : AnimalsAtHome(shedId)) {
        const FeedConfig* rule = FindRule(*launchData, animal);
        if (!rule || AllAssetsData::instance()->GetAssetHealth(animal) < lowHealth) continue;
        for (const FeedGives& gift : rule->gives) {
            const bool isKnown = std::find(extracts.begin(), extracts.end(), gift.extractId) != extracts.end();
            if (!isKnown) extracts.push_back(gift.extractId);
        }
    }
    return extracts;
}

ShedCount CountAnimals(int shedId) {
    ShedCount all;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    for (const AssetInfo& animal : catalogue->GetAssetsDataInShed(shedId)) {
        const Shared<AssetDetails> asset = catalogue->GetAssetDetails(animal.id);
        if (shedId == superheroHouseId && asset->category != AssetIds::SUPER_HERO) continue;
        ++all.kinds;
        all.animals += CountOf(animal.id);
        all.isHealthLow = all.isHealthLow || catalogue->GetAssetHealth(animal.id) < lowHealth;
    }
    return all;
}

std::vector<std::string> GetLowHealthAnimals(int shedId) {
    std::vector<std::string> animals;
    for (const AssetInfo& animal : AllAssetsData::instance()->GetAssetsDataInShed(shedId)) {
        if (AllAssetsData::instance()->GetAssetHealth(animal.id) < lowHealth) animals.push_back(animal.id);
    }
    return animals;
}

}  // namespace harvale
