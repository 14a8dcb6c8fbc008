#include "lobby/tasks/TaskListItem.h"

#include "analytics/AnalyticsManager.h"
#include "core/ImageLoadHelper.h"
#include "lobby/tasks/TaskListManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TaskListItem, Component, icon, titleTxt, descriptionTxt, taskActionBtn, countHolder, countTxt)

void TaskListItem::Init(const CompressedTaskListData& group, bool isNext) {
    const TaskListItemData& task = group.first;
    ImageLoadHelper::LoadImage(task.iconUrl, icon, 0, true);
    titleTxt->SetText(task.title);
    descriptionTxt->SetText(task.message);
    descriptionTxt->object().SetActive(!task.message.empty());  // decorations have none
    countHolder->SetActive(group.count > 1);
    countTxt->SetText(std::to_string(group.count));
    taskActionBtn->GetComponent<Image>()->SetStyle(isNext ? "button.small.marigold" : "button.small.quiet");
    taskActionBtn->SetCaption(task.buttonTxt);
    taskActionBtn->onClick.RemoveAll();
    taskActionBtn->onClick.Add([task] {
        TaskListManager::instance()->TaskAction(task);
        AnalyticsManager::TaskCenterAction(task.buttonTxt);
    });
}

}  // namespace harvale
