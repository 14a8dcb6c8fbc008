#pragma once
/// A row of the task list: tasks of the same kind, with a button that leads to the first of them.

#include "engine/ui/Button.h"

namespace harvale {

struct CompressedTaskListData;

class TaskListItem : public Component {
    HARVALE_COMPONENT(TaskListItem)
public:
    /// `isNext` highlights the row that the player should do first.
    void Init(const CompressedTaskListData& group, bool isNext);

private:
    Needed<Image> icon;
    Needed<Text> titleTxt, descriptionTxt;
    Needed<Button> taskActionBtn;
    Needed<GameObject> countHolder;
    Needed<Text> countTxt;
};

}  // namespace harvale
