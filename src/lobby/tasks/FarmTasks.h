#pragma once
/// What is worth doing on the own farm now, worked out from what stands there and from the player's balances:
///
///     for (const TaskListItemData& task : FindTasks()) ...    // without any words yet: see TaskWords.h

#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

enum class TaskType {
    NONE,
    FEED,
    DEPLOY,  ///< something from the barn has no place on the farm yet
    COLLECT,
    HARVEST,
    SEEDING,
    WATERING,
    GRINDING,
    V1_MINING,  ///< turn extracts into HVX
};

struct TaskListItemData {
    TaskType taskType = TaskType::NONE;
    Ref<GameObject> object;      ///< where it is to be done; none for what is done in a panel
    std::string assetId;         ///< of that object, or what is to be placed or used; a shed's id for FEED
    std::string productionType;  ///< what is collected or harvested
    std::string iconUrl, title, message, buttonTxt;

    /// They share a row of the list.
    bool IsLike(const TaskListItemData& other) const {
        return taskType == other.taskType && assetId == other.assetId && productionType == other.productionType;
    }
};

/// A row of the list.
struct CompressedTaskListData {
    TaskListItemData first;
    int count = 1;
};
std::vector<CompressedTaskListData> GroupTasks(const std::vector<TaskListItemData>& tasks);

constexpr double minAmountToGrind = 10, minAmountToMine = 10;  ///< there must be more than that
/// What waits on the farm first, then what is in the barn.
std::vector<TaskListItemData> FindTasks();

}  // namespace harvale
