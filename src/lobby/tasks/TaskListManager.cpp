#include "lobby/tasks/TaskListManager.h"

#include "core/HV_Timer.h"
#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/Lobby.h"
#include "core/ports/ShownFarm.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "farm/FarmEvents.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/PlaceAssetOnFarm.h"
#include "farm/scene/FarmSetup.h"
#include "lobby/tasks/TaskWords.h"
#include "mining/panel/MiningPanelUi.h"
#include "production/producers/StorageStructManager.h"
#include "server/HV_Requests.h"
#include "session/AllAssetsData.h"
#include "session/PlayerActions.h"

namespace harvale {
namespace {

void StoreNowAs(const char* dateKey) {
    Services::Settings().SetText(dateKey, HV_Timer::instance()->GetCurrentTime().Text());
}

/// Places an asset from the barn. For a well or the like, adds a unit to its building, which always stands on the farm.
void PlaceFromBarn(const std::string& assetId) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    if (StorageStructManager::FindStructure(assetId))
        StorageStructManager::DeployStructure({.objectId = asset->objectId, .id = asset->id, .name = asset->name});
    else
        PlaceAssetOnFarm(asset->objectId, asset->id, asset->name);
}

void Begin(const TaskListItemData& task) {
    switch (task.taskType) {
        case TaskType::DEPLOY:
            return PlaceFromBarn(task.assetId);
        case TaskType::GRINDING:
            return PanelRegistry::Open(PanelNames::FEED_MILL);
        case TaskType::V1_MINING:
            return MiningPanelUi::instance()->OpenHvxMining();
        default:
            return task.object->GetComponent<DragRotHandler>()->AssetClickedInPlayerFarm();
    }
}

bool IsGone(const TaskListItemData& task) {
    switch (task.taskType) {
        case TaskType::DEPLOY:
            return AllAssetsData::instance()->GetAvailableBal(task.assetId) <= 0;
        case TaskType::GRINDING:
        case TaskType::V1_MINING:
            return false;
        default:
            return !task.object;
    }
}

}  // namespace

HARVALE_DEFINE_COMPONENT(TaskListManager, Component)

void TaskListManager::OnStart() {
    if (shownFarm != FarmType::PLAYER_FARM) return;
    Listen(*onPlayerAction, [this](const CompletedAction& action) { FollowAction(action); });
    Listen(farmEvents->onObjectPlaced, [this](const AssetInfo&) { RefreshTaskList(); });
    Listen(AllAssetsData::instance()->onBalanceSet, [this](const std::string& assetId) {
        const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
        if (asset && asset->isDeployableOnFarm) RefreshTaskList();
    });
    RefreshTaskList();
}

void TaskListManager::FollowAction(const CompletedAction& action) {
    if (action.what == PlayerAction::GrindingStarted) StoreNowAs(TaskListConst::GRINGING_TASK_DATE);
    if (action.what == PlayerAction::ExtractConverted) StoreNowAs(TaskListConst::SINGLE_MINING_TASK_DATE);
    RefreshTaskList();
}

// --- The list --------------------------------------------------------------------------------------------------------

void TaskListManager::RefreshTaskList() {
    RestartRoutine(rebuilding, LoadData());
}

Routine TaskListManager::LoadData() {
    co_await NextFrame();
    if (!taskListContent) Run(LoadTaskListContent());
    co_await Until([this] { return taskListContent.has_value(); });
    co_await Until([] { return FarmSetup::exists() && FarmSetup::instance()->isFarmCropsLoaded; });
    Rebuild();
}

/// Loads the server's texts. Without them there is no list; the next refresh tries again.
Task<> TaskListManager::LoadTaskListContent() {
    if (isAskingForContent) co_return;
    isAskingForContent = true;
    const auto reply = co_await HV_Requests::instance()->GetTaskListContent();
    isAskingForContent = false;
    if (reply.success) taskListContent = reply.result;
    if (taskListContent || !HasObject()) co_return;
    StopRoutine(rebuilding);
    onTasksMissing.Raise();
}

void TaskListManager::Rebuild() {
    taskListData = FindTasks();
    tasksWithoutWords = int(std::erase_if(
        taskListData, [this](TaskListItemData& task) { return !AddTaskContent(task, *taskListContent); }));
    KeepSentences();
    compressedTaskListData = GroupTasks(taskListData);
    hasLookedAround = true;
    onTasksChanged.Raise();
}

/// Keeps the sentences that the list already shows: the server has several for each task, and each refresh picks anew.
void TaskListManager::KeepSentences() {
    for (TaskListItemData& task : taskListData) {
        for (const CompressedTaskListData& shown : compressedTaskListData) {
            if (shown.first.IsLike(task)) task.message = shown.first.message;
        }
    }
}

int TaskListManager::CountTasks() const {
    return hasLookedAround ? int(FindTasks().size()) - tasksWithoutWords : 0;
}

// --- Doing something -------------------------------------------------------------------------------------------------

bool TaskListManager::TaskAction(TaskListItemData task) {
    if (IsGone(task)) {
        RefreshTaskList();
        return false;
    }
    if (task.taskType != TaskType::V1_MINING) lobbyPort.enterFarm();
    PanelRegistry::Close(PanelNames::TASKS);
    Begin(task);
    return true;
}

}  // namespace harvale
