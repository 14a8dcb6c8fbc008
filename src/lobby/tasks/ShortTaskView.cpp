#include "lobby/tasks/ShortTaskView.h"

#include "analytics/AnalyticsManager.h"
#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "engine/input/Input.h"
#include "engine/paint/BoxStyle.h"
#include "engine/ui/Pointer.h"
#include "hud/Lobby.h"
#include "hud/MenuPanelUi.h"
#include "hud/PortfolioUi.h"
#include "lobby/ShowOnly.h"
#include "lobby/tasks/TaskListManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShortTaskView, Component, isShortViewExpand, taskListBtn, head, foldedCount, shortTaskView,
                         firstTaskHolder, emptyListHolder, loader, missing, firstTaskTitle, firstTaskDescription,
                         firstTaskBtn, viewAllBtn)

void ShortTaskView::OnStart() {
    const Ref<TaskListManager> manager = TaskListManager::instance();
    if (!manager) return;
    taskListBtn->onClick.Add([this] { TaskListButtonClick(); });
    firstTaskBtn->onClick.Add([this] { DoFirstTask(); });
    viewAllBtn->onClick.Add([this] {
        TaskListButtonClick();
        PanelRegistry::Open(PanelNames::TASKS);
    });
    Listen(manager->onTasksChanged, [this] { ShowShortDataUi(); });
    Listen(manager->onTasksMissing, [this] { ShowOnly(missing); });
    Listen(Lobby::instance()->onRenewed, [this] { isShortViewExpand = false; });  // folded when the farm shows again
}

// --- Unfolding -------------------------------------------------------------------------------------------------------

/// Completes a movement that was cut off when the display was hidden.
void ShortTaskView::OnEnable() {
    isTurning = false;
    if (isShortViewExpand)
        shortTaskView->Show(shortTaskView->object());
    else
        shortTaskView->object().SetActive(false);
    ShowHead();
}

void ShortTaskView::TaskListButtonClick() {
    if (!isTurning) StartRoutine(ToggleShortView());
}

/// Folds the view, without animation if the whole display is already hidden. A view that still unfolds stays open.
void ShortTaskView::Fold() {
    if (IsActiveAndEnabled())
        TaskListButtonClick();
    else
        isShortViewExpand = false;
}

Routine ShortTaskView::ToggleShortView() {
    isTurning = true;
    isShortViewExpand = !isShortViewExpand;
    if (isShortViewExpand) {
        CloseOtherFloatingUi();
        ShowHead();
        ShowOnly(loader);
        shortTaskView->Show(shortTaskView->object());
        TaskListManager::instance()->RefreshTaskList();
        co_await Until([this] { return shortTaskView->panelOpened(); });
    } else {
        shortTaskView->Hide(shortTaskView->object());
        co_await Until([this] { return !shortTaskView->object().IsActiveSelf(); });
        ShowHead();
    }
    isTurning = false;
}

void ShortTaskView::ShowHead() {
    head->SetActive(isShortViewExpand);
    foldedCount->SetActive(!isShortViewExpand);
}

void ShortTaskView::OnLateFrame() {
    if (isShortViewExpand && (Pointer::IsPressedBeside() || Input::Get().ConsumeKey("Escape"))) TaskListButtonClick();
    StretchHead();
}

/// Widens the button together with the list, once that has unfolded to a tenth of its size.
void ShortTaskView::StretchHead() {
    constexpr float leastScale = 0.1F;
    const GameObject& list = shortTaskView->object();
    const float grown = list.IsActiveSelf() ? (list.transform.LocalScale().x - leastScale) / (1 - leastScale) : 0;
    const float folded = rect().Width();
    taskListBtn->rect().SetSizeDelta({Lerp(folded, list.rect()->Width(), std::max(0.0F, grown)), folded});
    ShowBox(grown > 0.5F ? "floating.header" : "button.forest");
}

/// Changes the style of the button's box. Also moves the button's content into the new box, which a button does by
/// itself only when its state changes.
void ShortTaskView::ShowBox(const std::string& style) {
    Image& box = *taskListBtn->GetComponent<Image>();
    if (box.style == style) return;
    box.SetStyle(style);
    head->parent()->rect()->SetOffsetMin({0, box.ShownStyle().inset.y});
}

/// Closes only the side menu and the value chip: anything else that opens hides the display, and this view with it.
void ShortTaskView::CloseOtherFloatingUi() {
    if (MenuPanelUi::instance()->isOpen) MenuPanelUi::instance()->Close();
    PortfolioUi::instance()->PortfolioCollapseView();
}

// --- The first task --------------------------------------------------------------------------------------------------

void ShortTaskView::ShowOnly(const Ref<GameObject>& part) {
    harvale::ShowOnly(part, {firstTaskHolder, emptyListHolder, loader, missing});
    viewAllBtn->object().SetActive(part == firstTaskHolder);
}

void ShortTaskView::ShowShortDataUi() {
    const std::vector<TaskListItemData>& tasks = TaskListManager::instance()->GetTasks();
    ShowOnly(tasks.empty() ? emptyListHolder : firstTaskHolder);
    if (!isShortViewExpand) return;
    AnalyticsManager::TaskQuickOpen(int(tasks.size()));
    if (tasks.empty()) return;
    firstTaskTitle->SetText(tasks.front().title);
    firstTaskDescription->SetText(tasks.front().message);
    firstTaskDescription->object().SetActive(!tasks.front().message.empty());
    firstTaskBtn->SetCaption(tasks.front().buttonTxt);
}

void ShortTaskView::DoFirstTask() {
    const std::vector<TaskListItemData>& tasks = TaskListManager::instance()->GetTasks();
    if (tasks.empty()) return;
    const std::string action = tasks.front().buttonTxt;
    const bool isBegun = TaskListManager::instance()->TaskAction(tasks.front());
    if (isBegun) Fold();
    AnalyticsManager::TaskQuickAction(action);
}

}  // namespace harvale
