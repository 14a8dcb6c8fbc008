#pragma once
/// Keeps the own farm's list of things worth doing. It renews itself after each deed, and leads the player to the place
/// of a task:
///
///     TaskListManager::instance()->TaskAction(task);    // the camera goes there, and its card opens as after a tap

#include "engine/scene/Singletons.h"
#include "lobby/tasks/FarmTasks.h"
#include "server/Maybe.h"
#include "server/records/WorldData.h"

namespace harvale {

struct DoneDeed;

class TaskListManager : public SingletonMono<TaskListManager> {
    HARVALE_COMPONENT(TaskListManager)
public:
    /// Of many calls in a row the last one counts. The old list stands until the new one is complete.
    void RefreshTaskList();
    Event<> onTasksChanged;
    /// The server has not sent its words. The next refresh asks again.
    Event<> onTasksMissing;
    /// Until then an empty list does not mean that all is done.
    bool HasLookedAround() const { return hasLookedAround; }

    const std::vector<TaskListItemData>& GetTasks() const { return taskListData; }
    /// How many there are by now. Time brings more, which the list takes up when it renews itself: its texts stay until
    /// then.
    int CountTasks() const;
    /// Like tasks together, as the list shows them.
    const std::vector<CompressedTaskListData>& GetTaskListData() const { return compressedTaskListData; }

    /// Leaves lobby and list for it. False when its object is gone: then only the list is renewed.
    bool TaskAction(TaskListItemData task);

protected:
    void OnStart() override;

private:
    void FollowDeed(const DoneDeed& deed);
    Routine LoadData();
    Task<> LoadTaskListContent();
    void Rebuild();
    void KeepSentences();

    std::vector<TaskListItemData> taskListData;
    std::vector<CompressedTaskListData> compressedTaskListData;
    Maybe<TaskListContent> taskListContent;  // the server's words; asked for once
    int tasksWithoutWords = 0;
    bool isAskingForContent = false, hasLookedAround = false;
    RoutineId rebuilding;
};

}  // namespace harvale
