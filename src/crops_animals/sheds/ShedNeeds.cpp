#include "crops_animals/sheds/ShedNeeds.h"

#include <algorithm>

#include "core/HV_Timer.h"
#include "core/ports/SuperheroHouse.h"
#include "core/ports/Tutorial.h"
#include "crops_animals/Spending.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "server/records/Animals.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

/// Number of whole animals, both available and locked ones.
int CountOf(const std::string& animalId) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    return int(Truncate(catalogue->GetAvailableBal(animalId)) + Truncate(catalogue->GetLockedBal(animalId)));
}

/// Number of animals that need feed. Superheroes who look after an egg don't eat at home.
int CountEaters(int shedId, const std::string& animalId) {
    const int breeding = shedId == AssetIds::SUPER_HERO_SHED_ID ? superheroHousePort.runningBreedings(animalId) : 0;
    return CountOf(animalId) - breeding;
}

Decimal& AmountOf(OrderedMap<Decimal>& amounts, const std::string& assetId) {
    for (auto& [known, amount] : amounts) {
        if (known == assetId) return amount;
    }
    return amounts.emplace_back(assetId, 0).second;
}

std::vector<std::string> AnimalsAtHome(int shedId) {
    std::vector<std::string> animals;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    for (const AssetInfo& animal : catalogue->GetAssetsDataInShed(shedId)) {
        if (!catalogue->GetIsAnimalFeedPause(animal.id)) animals.push_back(animal.id);
    }
    return animals;
}

OrderedMap<Decimal> FeedFor(int shedId, const std::vector<std::string>& animals) {
    OrderedMap<Decimal> needs;
    for (const std::string& animal : animals) {
        const FeedConfig* rule = FeedRuleOf(animal);
        const int count = CountEaters(shedId, animal);
        if (!rule || count <= 0) continue;
        for (const FeedData& feed : FeedOfToday(*rule)) {
            Decimal& need = AmountOf(needs, feed.assetId);
            need = need + feed.count * count;
        }
    }
    return needs;
}

std::vector<std::string> ExtractsOf(const std::vector<std::string>& animals) {
    std::vector<std::string> extracts;
    for (const std::string& animal : animals) {
        const FeedConfig* rule = FeedRuleOf(animal);
        if (!rule || AllAssetsData::instance()->GetAssetHealth(animal) < lowHealth) continue;
        for (const FeedGives& gift : rule->gives) {
            if (std::ranges::find(extracts, gift.extractId) == extracts.end()) extracts.push_back(gift.extractId);
        }
    }
    return extracts;
}

}  // namespace

bool IsSunday() {
    const TimeConfig& start = AllAssetsData::instance()->launchData->timeConfig;
    const DateTime today = HV_Timer::instance()->GetCurrentTime().StartOfDay();
    const bool isStillThatDay = start.currentTime.empty() || DateTime::Parse(start.currentTime).StartOfDay() == today;
    return isStillThatDay ? EqualsIgnoreCase(start.todayName, "sunday") : today.Weekday() == 0;
}

const FeedConfig* FeedRuleOf(std::string_view animalId) {
    for (const FeedConfig& rule : AllAssetsData::instance()->launchData->feedConfigNew) {
        if (EqualsIgnoreCase(rule.assetId, animalId)) return &rule;
    }
    return nullptr;
}

const std::vector<FeedData>& FeedOfToday(const FeedConfig& rule) {
    return !IsInTutorial() && IsSunday() ? rule.takesWithDifficulty.sun : rule.takesWithDifficulty.other;
}

ShedNeeds ShedNeeds::Of(int shedId) {
    ShedNeeds shed{.atHome = AnimalsAtHome(shedId)};
    shed.feed = FeedFor(shedId, shed.atHome);
    shed.isFeedThere =
        std::ranges::all_of(shed.feed, [](const auto& need) { return CanSpend(need.first, need.second); });
    shed.extracts = ExtractsOf(shed.atHome);
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    for (const AssetInfo& animal : catalogue->GetAssetsDataInShed(shedId)) {
        const Shared<AssetDetails> asset = catalogue->GetAssetDetails(animal.id);
        if (shedId == AssetIds::SUPER_HERO_SHED_ID && asset->category != AssetIds::SUPER_HERO) continue;
        ++shed.kinds;
        shed.animals += CountOf(animal.id);
        shed.isHealthLow = shed.isHealthLow || catalogue->GetAssetHealth(animal.id) < lowHealth;
    }
    return shed;
}

OrderedMap<Decimal> GetRequiredFeed(int shedId) {
    return FeedFor(shedId, AnimalsAtHome(shedId));
}

std::vector<std::string> GetLowHealthAnimals(int shedId) {
    std::vector<std::string> animals;
    for (const AssetInfo& animal : AllAssetsData::instance()->GetAssetsDataInShed(shedId)) {
        if (AllAssetsData::instance()->GetAssetHealth(animal.id) < lowHealth) animals.push_back(animal.id);
    }
    return animals;
}

int MinutesToNextFeeding(int shedId) {
    const Maybe<AnimalFeed> feed = AllAssetsData::instance()->GetAnimalFeedData(shedId);
    if (!feed) return 0;
    return LoadGameData::MINUTES_BETWEEN_FEEDINGS - HV_Timer::instance()->GetCurrentTimeDiffInMin(feed->createdAt);
}

}  // namespace harvale
