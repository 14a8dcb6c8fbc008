#include "lobby/tasks/TaskListUi.h"

#include "analytics/AnalyticsManager.h"
#include "lobby/ShowOnly.h"
#include "lobby/tasks/TaskListItem.h"
#include "lobby/tasks/TaskListManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TaskListUi, Panel, rows, loader, missing, allDone, retryBtn)

void TaskListUi::OnStart() {
    const Ref<TaskListManager> manager = TaskListManager::instance();
    Listen(manager->onTasksChanged, [this] {
        if (isOpened) ShowFullDataUi();
    });
    Listen(manager->onTasksMissing, [this] { ShowOnly(missing); });
    retryBtn->onClick.Add([this] {
        ShowOnly(loader);
        TaskListManager::instance()->RefreshTaskList();
    });
}

void TaskListUi::OnOpened() {
    ShowFullDataUi();
    TaskListManager::instance()->RefreshTaskList();
    AnalyticsManager::TaskCenterOpen(int(TaskListManager::instance()->GetTaskListData().size()));
}

void TaskListUi::ShowOnly(const Ref<GameObject>& part) {
    harvale::ShowOnly(part, {Ref<GameObject>(rows->object()), loader, missing, allDone});
}

void TaskListUi::ShowFullDataUi() {
    if (!TaskListManager::instance()->HasLookedAround()) return ShowOnly(loader);
    const std::vector<CompressedTaskListData>& groups = TaskListManager::instance()->GetTaskListData();
    rows->Show<TaskListItem>(groups, [&](TaskListItem& row, const CompressedTaskListData& group) {
        row.Init(group, &group == &groups.front());
    });
    ShowOnly(groups.empty() ? allDone : Ref<GameObject>(rows->object()));
}

}  // namespace harvale
