#include "economy/barn/NeedsCare.h"

#include "crops_animals/crops/Crop.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "economy/barn/WaitingObjects.h"
#include "farm/scene/FarmSetup.h"
#include "server/records/Animals.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/MyFundsData.h"

namespace harvale {
namespace {

struct Words {
    std::string_view assetId, text;
};

constexpr Words descriptions[] = {
    {AssetIds::CORN_CROP, "Crops are ready for harvest "},
    {AssetIds::CORN_CROP_T, "Crops are ready for harvest "},
    {AssetIds::CARROT_CROP, "Crops are ready for harvest "},
    {AssetIds::BANANA_TREE, "Fruits are ready for harvest "},
    {AssetIds::APPLE_TREE, "Fruits are ready for harvest "},
    {AssetIds::ORANGE_TREE, "Fruits are ready for harvest "},
    {AssetIds::WELL_LEVEL_1, "Collect water from well"},
    {AssetIds::SMALL_WELL, "Collect water from small well"},
    {AssetIds::LAKE, "Collect water from lake"},
    {AssetIds::SOLAR_PANEL_100W, "Collect power from Solar Panel"},
    {AssetIds::WIND_TURBINE_1KW, "Collect power from turbine"},
};

std::string DescriptionOf(const std::string& assetId) {
    for (const Words& row : descriptions) {
        if (row.assetId == assetId) return std::string(row.text);
    }
    return MyFundsData::GetAssetInfo(assetId);
}

void AddAsset(NeedsCare& found, GameObject& object, const std::string& assetId) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    if (!asset) return;
    const AssetType type = object.GetComponent<PlacedAsset>()->info.type;
    found.items.push_back({object, type, assetId, asset->name, DescriptionOf(assetId), asset->image});
}

void AddShed(NeedsCare& found, const AnimalShelter& shed) {
    const bool isHouse = shed.shelterId == AssetIds::SUPER_HERO_SHED_ID;
    const ShedKind& kind = ShedKindOf(shed.shelterId);
    const Shared<AssetDetails> picture = AllAssetsData::instance()->GetAssetDetails(kind.pictured);
    found.items.push_back({.object = shed.object(),
                           .type = shed.Info().type,
                           .assetId = isHouse ? AssetIds::HOUSE : "",
                           .name = isHouse ? "Superhero Shed" : shed.Info().name,
                           .description = "Feed your " + std::string(kind.animals),
                           .image = picture ? picture->image : ""});
}

void Add(NeedsCare& found, const WaitingObject& waiting) {
    GameObject& object = *waiting.object;
    if (waiting.waitsFor == WaitsFor::Harvest) {
        const Crop& crop = *object.GetComponent<Crop>();
        ++found.harvestCount;
        AddAsset(found, object, crop.isTree ? crop.Info().id : crop.Harvested().produce);
    }
    if (waiting.waitsFor == WaitsFor::Collecting) {
        ++found.collectCount;
        AddAsset(found, object, object.GetComponent<PlacedAsset>()->info.id);
    }
    if (waiting.waitsFor == WaitsFor::Feeding) {
        ++found.feedCount;
        AddShed(found, *object.GetComponent<AnimalShelter>());
    }
}

/// Counts the shed's kinds of weak animals, and the shed itself if its feeding is due, even when all its animals graze.
void CountAnimals(NeedsCare& found, const GameObject& object) {
    const Ref<AnimalShelter> shed = object.GetComponent<AnimalShelter>();
    if (!shed) return;
    const int shedId = shed->shelterId;
    found.healthCount += int(GetLowHealthAnimals(shedId).size());
    if (shed->isActivated || MinutesToNextFeeding(shedId) > 0) return;
    const bool isAnyGrazing = !AllAssetsData::instance()->GetGrazingAssetsDataInShed(shedId).empty();
    if (isAnyGrazing || !GetRequiredFeed(shedId).empty()) ++found.dueCount;
}

}  // namespace

NeedsCare NeedsCare::Find() {
    NeedsCare found;
    const Ref<FarmSetup> farm = FarmSetup::instance();
    if (!farm) return found;
    found.isFarmEmpty = farm->GetAllActiveObjectsOnLand().empty();
    for (const WaitingObject& waiting : FindWaiting()) Add(found, waiting);
    for (const Ref<GameObject>& shed : farm->GetShedObjects()) {
        if (shed) CountAnimals(found, *shed);
    }
    return found;
}

}  // namespace harvale
