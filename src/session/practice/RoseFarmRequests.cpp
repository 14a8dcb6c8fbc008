#include "session/practice/RoseFarmRequests.h"

#include "core/HV_Timer.h"
#include "engine/base/Log.h"
#include "server/records/Animals.h"
#include "server/records/AvailableMills.h"
#include "server/records/Crops.h"
#include "server/records/Mills.h"
#include "server/records/Mining.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/KeyedList.h"
#include "session/practice/RoseFarmData.h"

namespace harvale {
namespace {

constexpr int minutesOfGrowth = 1;

struct Yield {
    std::string_view source, crop;
};
constexpr Yield yields[] = {
    {AssetIds::CORN_SEEDS, AssetIds::CORN_CROP},     {AssetIds::CARROT_SEEDS, AssetIds::CARROT_CROP},
    {AssetIds::APPLE_TREE, AssetIds::APPLE_FRUIT},   {AssetIds::ORANGE_TREE, AssetIds::ORANGE_FRUIT},
    {AssetIds::BANANA_TREE, AssetIds::BANANA_FRUIT},
};

std::string YieldOf(const std::string& source) {
    const auto found =
        std::find_if(std::begin(yields), std::end(yields), [&](const Yield& yield) { return yield.source == source; });
    return found == std::end(yields) ? "" : std::string(found->crop);
}

template <class Record>
int NewId(const std::vector<Record>& list) {
    int largest = 0;
    for (const Record& record : list) largest = std::max(largest, record.id);
    return largest + 1;
}

template <class Record>
Maybe<Record> FindOrLog(const std::vector<Record>& crops, int cropId) {
    if (const Record* crop = FindBy(crops, &Record::id, cropId)) return *crop;
    Log::Warning("The practice farm has no crop {}", cropId);
    return {};
}

template <class Record>
Maybe<Record> TakeOut(std::vector<Record>& crops, int cropId) {
    const Maybe<Record> crop = FindOrLog(crops, cropId);
    RemoveBy(crops, &Record::id, cropId);
    return crop;
}

/// Lets the crop grow from now on.
template <class Record>
void Water(Record& crop) {
    const DateTime now = HV_Timer::instance()->GetCurrentTime();
    crop.wateredAt = now.Text();
    crop.completedAt = now.AddMinutes(minutesOfGrowth).Text();
}

std::string Now() {
    return HV_Timer::instance()->GetCurrentTime().Text();
}

}  // namespace

HARVALE_DEFINE_COMPONENT(RoseFarmRequests, Component)

LandCrop RoseFarmRequests::PutLandSeed(const std::string& seedAssetId, int positionId, const std::string& landAssetId) {
    std::vector<LandCrop>& crops = *AllAssetsData::instance()->landCrops;
    crops.push_back({.id = NewId(crops),
                     .seededAt = Now(),
                     .positionId = positionId,
                     .landAsset = landAssetId,
                     .cropAsset = YieldOf(seedAssetId)});
    return crops.back();
}

Maybe<LandCrop> RoseFarmRequests::PutLandWater(int cropId) {
    std::vector<LandCrop>& crops = *AllAssetsData::instance()->landCrops;
    Maybe<LandCrop> crop = FindOrLog(crops, cropId);
    if (!crop) return crop;
    Water(*crop);
    PutLast(crops, &LandCrop::id, *crop);
    return crop;
}

Maybe<LandCrop> RoseFarmRequests::SetLandHarvest(int cropId) {
    return TakeOut(*AllAssetsData::instance()->landCrops, cropId);
}

TreeCrop RoseFarmRequests::PutTreeWater(int positionId, const std::string& treeAssetId) {
    std::vector<TreeCrop>& crops = *AllAssetsData::instance()->treeCrops;
    TreeCrop crop{.id = NewId(crops), .positionId = positionId, .treeAsset = treeAssetId};
    crop.fruitAsset = YieldOf(treeAssetId);
    Water(crop);
    crops.push_back(crop);
    return crop;
}

Maybe<TreeCrop> RoseFarmRequests::SetTreeHarvest(int cropId) {
    return TakeOut(*AllAssetsData::instance()->treeCrops, cropId);
}

AnimalFeed RoseFarmRequests::PutAnimalFeed(int shedId) {
    return {.id = NewId(*AllAssetsData::instance()->animalFeeds), .createdAt = Now(), .shed = shedId};
}

AvailableMills RoseFarmRequests::GetMillsList() {
    return RoseFarmData::instance()->Read<AvailableMills>();
}

Grinding RoseFarmRequests::GetGrindings() {
    return RoseFarmData::instance()->Read<Grinding>();
}

/// Returns the minings as if all had just begun. The first one is the player's own, and left out until he has ordered
/// it.
std::vector<ActiveHVXMiningData> RoseFarmRequests::GetHVXMiningsList() {
    std::vector<ActiveHVXMiningData> minings = RoseFarmData::instance()->Read<ActiveHVXMiningStatusList>().hvxMinings;
    if (mined.assetId.empty() && !minings.empty()) minings.erase(minings.begin());
    const DateTime now = HV_Timer::instance()->GetCurrentTime();
    for (ActiveHVXMiningData& mining : minings) {
        const Duration length = DateTime::Parse(mining.end_at) - DateTime::Parse(mining.created_at);
        mining.created_at = now.Text(date_form::server);
        mining.end_at = now.AddSeconds(length.Seconds()).Text(date_form::server);
        if (mining.assetId != mined.assetId) continue;
        mining.count = mined.count;
        mining.amount = mined.hvx;
    }
    return minings;
}

}  // namespace harvale
