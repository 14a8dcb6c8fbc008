#include "lobby/tasks/TaskListUi.h"

#include "analytics/AnalyticsManager.h"
#include "lobby/tasks/TaskListItem.h"
#include "lobby/tasks/TaskListManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TaskListUi, Panel, rows)

RegisteredPanel TaskListUi::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.refusesActionPopups = entry.closesActionPopups = false;
    return entry;
}

void TaskListUi::OnStart() {
    Panel::OnStart();
    Listen(TaskListManager::instance()->onTasksChanged, [this] {
        if (isOpened) ShowFullDataUi();
    });
}

void TaskListUi::OnOpened() {
    ShowFullDataUi();
    TaskListManager::instance()->RefreshTaskList();
    AnalyticsManager::TaskCenterOpen(int(TaskListManager::instance()->GetTaskListData().size()));
}

void TaskListUi::ShowFullDataUi() {
    const std::vector<CompressedTaskListData>& groups = TaskListManager::instance()->GetTaskListData();
    rows->Show<TaskListItem>(groups, [&](TaskListItem& row, const CompressedTaskListData& group) {
        row.Init(group, &group == &groups.front());
    });
}

}  // namespace harvale
