#include "lobby/tasks/TaskCount.h"

#include "lobby/tasks/TaskListManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TaskCount, Component, countHolder, countTxt)

void TaskCount::OnStart() {
    const Ref<TaskListManager> manager = TaskListManager::instance();
    if (!manager) return;
    Listen(manager->onTasksChanged, [this] { Show(); });
    Show();
}

void TaskCount::Show() {
    const size_t count = TaskListManager::instance()->GetTasks().size();
    countHolder->SetActive(count > 1);
    countTxt->SetText(std::to_string(count));
}

}  // namespace harvale
