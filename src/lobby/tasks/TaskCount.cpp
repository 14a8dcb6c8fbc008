#include "lobby/tasks/TaskCount.h"

#include "lobby/tasks/TaskListManager.h"

namespace harvale {
namespace {

constexpr double secondsBetweenCounts = 1;

}  // namespace

HARVALE_DEFINE_COMPONENT(TaskCount, Component, countHolder, countTxt)

void TaskCount::OnStart() {
    if (TaskListManager::exists()) Listen(TaskListManager::instance()->onTasksChanged, [this] { Show(); });
}

void TaskCount::OnEnable() {
    StartRoutine(KeepTrue());
}

Routine TaskCount::KeepTrue() {
    while (true) {
        Show();
        co_await Seconds(secondsBetweenCounts);
    }
}

void TaskCount::Show() {
    const int count = TaskListManager::exists() ? TaskListManager::instance()->CountTasks() : 0;
    countHolder->SetActive(count > 1);
    countTxt->SetText(std::to_string(count));
}

}  // namespace harvale
