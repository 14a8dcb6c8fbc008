#include "lobby/tasks/TaskCount.h"

#include "lobby/tasks/TaskListManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TaskCount, Component, countHolder, countTxt)

void TaskCount::OnStart() {
    if (TaskListManager::exists()) Listen(TaskListManager::instance()->onTasksChanged, [this] { Show(); });
}

void TaskCount::Show() {
    const int count = TaskListManager::exists() ? TaskListManager::instance()->CountTasks() : 0;
    countHolder->SetActive(count > 1);
    countTxt->SetText(std::to_string(count));
}

}  // namespace harvale
