#include "lobby/tasks/FarmTasks.h"

#include <algorithm>

#include "core/HV_Timer.h"
#include "core/constants/StoredSettingsConst.h"
#include "crops_animals/crops/Crop.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "economy/barn/WaitingObjects.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Text.h"
#include "farm/placing/PlaceAssetOnFarm.h"
#include "production/producers/StorageStructure.h"
#include "server/records/Conversion.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

using Tasks = std::vector<TaskListItemData>;

TaskListItemData TaskFor(const WaitingObject& waiting) {
    const Ref<GameObject>& object = waiting.object;
    const std::string& id = object->GetComponent<PlacedAsset>()->info.id;
    switch (waiting.waitsFor) {
        case WaitsFor::Seeds:
            return {TaskType::SEEDING, object, id};
        case WaitsFor::Water:
            return {TaskType::WATERING, object, id};
        case WaitsFor::Harvest:
            return {TaskType::HARVEST, object, id, object->GetComponent<Crop>()->Harvested().produce};
        case WaitsFor::Collecting: {
            const Ref<StorageStructure> producer = object->GetComponent<StorageStructure>();
            return {TaskType::COLLECT, object, id, producer->GetStorageCollect()->storage.produceAsset};
        }
        case WaitsFor::Feeding:
            break;
    }
    return {TaskType::FEED, object, std::to_string(object->GetComponent<AnimalShelter>()->shelterId)};
}

void LookIntoBarn(Tasks& tasks) {
    for (const Shared<AssetDetails>& asset : AllAssetsData::instance()->allAssets) {
        if (!asset->isDeployableOnFarm || asset->availableBalance <= 0 || asset->id == AssetIds::HOUSE) continue;
        if (AreAllPlaced(asset->id)) continue;
        tasks.push_back({TaskType::DEPLOY, {}, asset->id});
    }
}

/// True if no date is stored or it is at least a day ago: before that, the task isn't suggested again.
bool IsLongAgo(const char* dateKey) {
    const std::string date = Services::Settings().GetText(dateKey);
    return date.empty() || HV_Timer::instance()->GetCurrentTimeDiffInDays(date) >= 1;
}

void SuggestGrinding(Tasks& tasks) {
    if (!IsLongAgo(TaskListConst::GRINGING_TASK_DATE)) return;
    const auto& assets = AllAssetsData::instance()->allAssets;
    const auto crop = std::ranges::find_if(assets, [](const Shared<AssetDetails>& asset) {
        return asset->availableBalance > minAmountToGrind && EqualsIgnoreCase(asset->category, AssetIds::CROP);
    });
    if (crop != assets.end()) tasks.push_back({TaskType::GRINDING, {}, (*crop)->id});
}

void SuggestMining(Tasks& tasks) {
    if (!IsLongAgo(TaskListConst::SINGLE_MINING_TASK_DATE)) return;
    const SharedList<GcExtract> extracts = LoadGameData::instance()->GetGcExtracts();
    const auto extract = std::ranges::find_if(*extracts, [](const GcExtract& entry) {
        return AllAssetsData::instance()->GetAvailableBal(entry.asset.id) > minAmountToMine;
    });
    if (extract != extracts->end()) tasks.push_back({TaskType::V1_MINING, {}, extract->asset.id});
}

}  // namespace

std::vector<CompressedTaskListData> GroupTasks(const Tasks& tasks) {
    std::vector<CompressedTaskListData> groups;
    for (const TaskListItemData& task : tasks) {
        const auto group =
            std::ranges::find_if(groups, [&](const CompressedTaskListData& other) { return other.first.IsLike(task); });
        if (group == groups.end())
            groups.push_back({task});
        else
            ++group->count;
    }
    return groups;
}

Tasks FindTasks() {
    Tasks tasks;
    for (const WaitingObject& waiting : FindWaiting()) tasks.push_back(TaskFor(waiting));
    LookIntoBarn(tasks);
    SuggestGrinding(tasks);
    SuggestMining(tasks);
    return tasks;
}

}  // namespace harvale
