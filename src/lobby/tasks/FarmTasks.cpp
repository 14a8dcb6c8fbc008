#include "lobby/tasks/FarmTasks.h"

#include <algorithm>

#include "core/HV_Timer.h"
#include "core/constants/StoredSettingsConst.h"
#include "crops_animals/crops/Crop.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "economy/barn/NeedsCare.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Text.h"
#include "farm/scene/FarmSetup.h"
#include "production/producers/StorageStructure.h"
#include "server/records/Conversion.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

using Tasks = std::vector<TaskListItemData>;

void LookAtCrop(GameObject& object, Tasks& tasks) {
    const Ref<Crop> crop = object.GetComponent<Crop>();
    if (!crop) return;
    const std::string& land = crop->Info().id;
    const Crop::State state = crop->GetState();
    if (state == Crop::State::Ripe) tasks.push_back({TaskType::HARVEST, object, land, crop->Harvested().produce});
    if (state == Crop::State::Empty && !crop->isTree) tasks.push_back({TaskType::SEEDING, object, land});
    if (state == Crop::State::Dry) tasks.push_back({TaskType::WATERING, object, land});
}

void LookAtProducer(GameObject& object, Tasks& tasks) {
    const Ref<StorageStructure> producer = object.GetComponent<StorageStructure>();
    if (!producer || !producer->IsFull()) return;
    const std::string& produce = producer->GetStorageCollect()->storage.produceAsset;
    tasks.push_back({TaskType::COLLECT, object, producer->Info().id, produce});
}

/// Animals on the meadow eat there.
void LookAtShed(GameObject& object, Tasks& tasks) {
    const Ref<AnimalShelter> shed = object.GetComponent<AnimalShelter>();
    if (!shed || MinutesToNextFeeding(shed->shelterId) > 0) return;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const size_t grazing = catalogue->GetGrazingAssetsDataInShed(shed->shelterId).size();
    if (catalogue->GetAssetsDataInShed(shed->shelterId).size() <= grazing) return;
    tasks.push_back({TaskType::FEED, object, std::to_string(shed->shelterId)});
}

void LookAtFarm(Tasks& tasks) {
    const Ref<FarmSetup> farm = FarmSetup::instance();
    const auto lookAt = [&](const FarmSetup::Objects& objects, void (*look)(GameObject&, Tasks&)) {
        for (const Ref<GameObject>& object : objects) {
            if (object) look(*object, tasks);
        }
    };
    lookAt(farm->GetPlacedObjects(), LookAtCrop);
    lookAt(farm->GetStorageObjects(), LookAtProducer);
    lookAt(farm->GetShedObjects(), LookAtShed);
}

void LookIntoBarn(Tasks& tasks) {
    for (const Shared<AssetDetails>& asset : AllAssetsData::instance()->allAssets) {
        if (!asset->isDeployableOnFarm || asset->availableBalance <= 0 || asset->id == AssetIds::HOUSE) continue;
        tasks.push_back({TaskType::DEPLOY, {}, asset->id});
    }
}

/// What the player has done within a day is not suggested again.
bool IsLongAgo(const char* dateKey) {
    const std::string date = Services::Settings().GetText(dateKey);
    return date.empty() || HV_Timer::instance()->GetCurrentTimeDiffInDays(date) >= 1;
}

void SuggestGrinding(Tasks& tasks) {
    if (!IsLongAgo(TaskListConst::GRINGING_TASK_DATE)) return;
    const auto& assets = AllAssetsData::instance()->allAssets;
    const auto crop = std::ranges::find_if(assets, [](const Shared<AssetDetails>& asset) {
        return asset->availableBalance > MIN_AMOUNT_TO_GRIND && EqualsIgnoreCase(asset->category, AssetIds::CROP);
    });
    if (crop != assets.end()) tasks.push_back({TaskType::GRINDING, {}, (*crop)->id});
}

void SuggestMining(Tasks& tasks) {
    if (!IsLongAgo(TaskListConst::SINGLE_MINING_TASK_DATE)) return;
    const SharedList<GcExtract> extracts = LoadGameData::instance()->GetGcExtracts();
    const auto extract = std::ranges::find_if(*extracts, [](const GcExtract& entry) {
        return AllAssetsData::instance()->GetAvailableBal(entry.asset.id) > MIN_AMOUNT_TO_MINE;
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
    LookAtFarm(tasks);
    LookIntoBarn(tasks);
    SuggestGrinding(tasks);
    SuggestMining(tasks);
    return tasks;
}

}  // namespace harvale
