#pragma once
/// The full list of tasks on the farm, with a row for tasks of the same kind. Buttons on the farm and in the lobby open
/// it.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class TaskListUi : public SingletonMono<TaskListUi, Panel> {
    HARVALE_COMPONENT(TaskListUi)
protected:
    void OnStart() override;
    void OnOpened() override;

private:
    void ShowFullDataUi();
    void ShowOnly(const Ref<GameObject>& part);

    Needed<CardList> rows;
    Needed<GameObject> loader, missing, allDone;
    Needed<Button> retryBtn;
};

}  // namespace harvale
