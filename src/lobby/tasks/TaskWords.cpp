#include "lobby/tasks/TaskWords.h"

#include "crops_animals/crops/Crop.h"
#include "crops_animals/sheds/ShedKind.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/text/Text.h"
#include "server/records/Animals.h"
#include "server/records/Storages.h"
#include "server/records/WorldData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

/// Writes a name as in a sentence: "CORN CROPS" and "corn crops" become "Corn crops".
std::string Spoken(const std::string& name) {
    const size_t second = NextCharacter(name, 0);
    return ToUpper(name.substr(0, second)) + ToLower(name.substr(second));
}

/// The server's texts for a task, and the names to fill in.
struct Names {
    const TaskContent* content = nullptr;
    std::string titleName, first, second;
    std::string picture;  ///< for tasks whose texts come without an icon
};

Shared<AssetDetails> Find(const std::string& assetId) {
    return AllAssetsData::instance()->GetAssetDetails(assetId);
}
std::string NameOf(const std::string& assetId) {
    const Shared<AssetDetails> asset = Find(assetId);
    return asset ? Spoken(asset->name) : "";
}
std::string PictureOf(const std::string& assetId) {
    const Shared<AssetDetails> asset = Find(assetId);
    return asset ? asset->image : "";
}

bool IsOfCategory(const std::string& assetId, const char* category) {
    const Shared<AssetDetails> asset = Find(assetId);
    return asset && asset->category == category;
}
bool GivesWater(const std::string& producerId) {
    return producerId == AssetIds::WELL_LEVEL_1 || producerId == AssetIds::SMALL_WELL || producerId == AssetIds::LAKE;
}

Names AboutFeeding(const std::string& shedId, const TaskListContent& all) {
    const AnimalShed* shed = FindBy(*AllAssetsData::instance()->animalSheds, &AnimalShed::id, std::stoi(shedId));
    const std::string name = shed ? Spoken(shed->name) : "";
    return {.content = &all.feeding,
            .titleName = name,
            .first = name,
            .picture = PictureOf(ShedKindOf(std::stoi(shedId)).pictured)};
}

Names AboutPlacing(const std::string& assetId, const TaskListContent& all) {
    const std::string name = NameOf(assetId), picture = PictureOf(assetId);
    const bool isTree = IsOfCategory(assetId, AssetIds::TREE);
    if (isTree || IsOfCategory(assetId, AssetIds::CROP_LAND)) {
        return {.content = &all.deployingCrops,
                .titleName = name,
                .first = name,
                .second = isTree ? "Fruits" : "Crops",
                .picture = picture};
    }
    const Maybe<Storage> rule = AllAssetsData::instance()->GetStorageById(assetId);
    const std::string produce = rule ? NameOf(rule->produceAsset) : "";
    return {.content = GivesWater(assetId) ? &all.deployWater : &all.deployPower,
            .titleName = name,
            .first = name,
            .second = produce,
            .picture = picture};
}

Names AboutCollecting(const TaskListItemData& task, const TaskListContent& all) {
    const std::string produce = NameOf(task.productionType);
    return {.content = GivesWater(task.assetId) ? &all.collectingWater : &all.collectingPower,
            .titleName = produce,
            .first = NameOf(task.assetId),
            .second = produce,
            .picture = PictureOf(task.productionType)};
}

Names NamesFor(const TaskListItemData& task, const TaskListContent& all) {
    const Ref<Crop> plot = task.object ? task.object->GetComponent<Crop>() : Ref<Crop>();
    const bool isTree = plot && plot->isTree;
    switch (task.taskType) {
        case TaskType::FEED:
            return AboutFeeding(task.assetId, all);
        case TaskType::DEPLOY:
            return AboutPlacing(task.assetId, all);
        case TaskType::COLLECT:
            return AboutCollecting(task, all);
        case TaskType::HARVEST:
            return {.content = isTree ? &all.harvestingFruits : &all.harvestingCrop,
                    .first = NameOf(task.productionType),
                    .picture = PictureOf(task.productionType)};
        case TaskType::SEEDING:
            return {.content = &all.planting, .picture = PictureOf(task.assetId)};
        case TaskType::WATERING:
            return {.content = isTree ? &all.wateringTrees : &all.wateringCrop, .picture = PictureOf(AssetIds::WATER)};
        case TaskType::GRINDING:
            return {.content = &all.grinding, .picture = PictureOf(AssetIds::FEED_MILL)};
        case TaskType::V1_MINING:
            return {.content = &all.singleAssetBurn, .picture = PictureOf(AssetIds::HVX)};
        default:
            return {};
    }
}

/// True for placing decorations: the server has no texts for them, so only their name shows.
bool NeedsNoWords(const TaskListItemData& task) {
    const auto is = [&](const char* category) { return IsOfCategory(task.assetId, category); };
    return task.taskType == TaskType::DEPLOY && !is(AssetIds::CROP_LAND) && !is(AssetIds::TREE) && !is(AssetIds::HAM);
}

/// True if the text is empty, or has a place for a name that is unknown.
bool IsIncomplete(const std::string& text, const std::string& first, const std::string& second) {
    const auto asksFor = [&](const char* place) { return text.find(place) != std::string::npos; };
    return text.empty() || (first.empty() && asksFor("{0}")) || (second.empty() && asksFor("{1}"));
}

}  // namespace

std::string FillPlaces(const std::string& text, const std::string& first, const std::string& second) {
    return ReplaceAll(ReplaceAll(text, "{0}", first), "{1}", second);
}

bool AddTaskContent(TaskListItemData& task, const TaskListContent& all) {
    if (NeedsNoWords(task)) {
        task.title = NameOf(task.assetId);
        task.iconUrl = PictureOf(task.assetId);
        task.buttonTxt = all.deployingCrops.buttonText;
        return !task.title.empty();
    }
    const Names names = NamesFor(task, all);
    const TaskContent& content = *names.content;
    const std::vector<std::string>& texts = content.message;
    const std::string text = texts.empty() ? "" : texts[Random::Shared().IndexOf(texts)];
    if (IsIncomplete(text, names.first, names.second) || IsIncomplete(content.title, names.titleName, "")) {
        Log::Warning("No words for the task {} of {}", int(task.taskType), task.assetId);
        return false;
    }
    task.title = FillPlaces(content.title, names.titleName);
    task.message = FillPlaces(text, names.first, names.second);
    task.buttonTxt = content.buttonText;
    task.iconUrl = content.iconUrl.empty() ? names.picture : content.iconUrl;
    return true;
}

}  // namespace harvale
