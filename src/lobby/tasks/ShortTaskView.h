#pragma once
/// The tasks button on the farm. It unfolds to the first task and a button that begins it. A tap beside it folds it
/// again.

#include "core/PanelAnimator.h"
#include "engine/ui/Button.h"

namespace harvale {

class ShortTaskView : public Component {
    HARVALE_COMPONENT(ShortTaskView)
public:
    bool isShortViewExpand = false;  ///< unfolded, or just unfolding

protected:
    void OnStart() override;
    void OnEnable() override;
    void OnLateFrame() override;

private:
    void TaskListButtonClick();
    void Fold();
    Routine ToggleShortView();
    void ShowHead();
    void StretchHead();
    void ShowBox(const std::string& style);
    void ShowOnly(const Ref<GameObject>& part);
    void ShowShortDataUi();
    void DoFirstTask();
    static void CloseOtherFloatingUi();

    Needed<Button> taskListBtn;
    Needed<GameObject> head, foldedCount;  ///< what the button shows while the view is open, and while it is folded
    Needed<PanelAnimator> shortTaskView;
    Needed<GameObject> firstTaskHolder, emptyListHolder, loader, missing;
    Needed<Text> firstTaskTitle, firstTaskDescription;
    Needed<Button> firstTaskBtn, viewAllBtn;
    bool isTurning = false;
};

}  // namespace harvale
