#pragma once
/// Finds the tasks that the player can do on his farm now, from the objects there and from his balances:
///
///     for (const TaskListItemData& task : FindTasks()) ...    // without any words yet: see TaskWords.h

#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

enum class TaskType {
    NONE,
    FEED,
    DEPLOY,  ///< place an asset from the barn on the farm
    COLLECT,
    HARVEST,
    SEEDING,
    WATERING,
    GRINDING,
    V1_MINING,  ///< turn extracts into HVX
};

struct TaskListItemData {
    TaskType taskType = TaskType::NONE;
    Ref<GameObject> object;      ///< where the task is done; null for tasks without an object on the farm
    std::string assetId;         ///< the object's asset, or the one to place or use; a shed's id for FEED
    std::string productionType;  ///< what is collected or harvested
    std::string iconUrl, title, message, buttonTxt;

    /// True if both tasks share a row of the list.
    bool IsLike(const TaskListItemData& other) const {
        return taskType == other.taskType && assetId == other.assetId && productionType == other.productionType;
    }
};

/// A row of the list: tasks of the same kind.
struct CompressedTaskListData {
    TaskListItemData first;
    int count = 1;
};
std::vector<CompressedTaskListData> GroupTasks(const std::vector<TaskListItemData>& tasks);

constexpr double minAmountToGrind = 10, minAmountToMine = 10;  ///< the balance must be above this
/// Returns the tasks for objects on the farm first, then those for assets in the barn.
std::vector<TaskListItemData> FindTasks();

}  // namespace harvale
