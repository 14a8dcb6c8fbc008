#include "core/PanelAnimator.h"

#include "engine/base/Clock.h"
#include "engine/scene/GameObject.h"

namespace harvale {
namespace {

/// Clears flags when a routine ends, also when it is cut off because its object was hidden.
struct ClearAtEnd {
    bool &first, &second;
    ~ClearAtEnd() { first = second = false; }
};

/// While a panel closes, a second tap on what has closed it does nothing.
void SetLeaving(const Ref<CanvasGroup>& panel, bool isLeaving) {
    if (panel) panel->isLeaving = isLeaving;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(PanelAnimator, Component, panelCanvasGroup, animCurve, speed, panelOpened)

void PanelAnimator::ShowAt(float time) {
    shownTime = time;
    const float value = animCurve.At(time);
    transform().SetLocalScale(value);
    if (!panelCanvasGroup) panelCanvasGroup = GetComponent<CanvasGroup>();
    if (panelCanvasGroup) panelCanvasGroup->alpha = value;
}

void PanelAnimator::OpenAnimation() {
    if (panelOpened) return;
    StopRoutine(closing);
    RestartRoutine(opening, Open());
}

Routine PanelAnimator::Open() {
    float time = 0;
    do {
        time += Clock::Get().UnscaledFrameSeconds() * speed;
        ShowAt(time);
        if (transform().LocalScale().x == 1) panelOpened = true;
        co_await EndOfFrame();
    } while (time <= 1);
}

void PanelAnimator::CloseAnimation() {
    if (!panelOpened || isClosing) return;
    RestartRoutine(closing, Close());
}

Routine PanelAnimator::Close() {
    isClosing = true;
    const ClearAtEnd cleared{isClosing, panelOpened};
    for (float time = panelOpened ? 1 : shownTime; time >= 0.1F;) {
        time -= Clock::Get().UnscaledFrameSeconds() * speed;
        ShowAt(time);
        if (transform().LocalScale().x <= 0.1F) panelOpened = false;
        co_await EndOfFrame();
    }
}

void PanelAnimator::Show(Ref<GameObject> holder) {
    StopRoutine(hiding);
    SetLeaving(panelCanvasGroup, false);
    if (isClosing) StopRoutine(closing);
    if (!holder->IsActiveSelf()) panelOpened = false;  // hidden at once, without the motion
    if (panelOpened) return;
    transform().SetLocalScale(0);
    holder->SetActive(true);
    OpenAnimation();
}

void PanelAnimator::Hide(Ref<GameObject> holder, float secondsUntilHidden) {
    if (!IsObjectActive()) {  // nobody would see it go, and it must not come back with what lies around it
        panelOpened = false;
        return HideAtOnce(holder);
    }
    const bool isOpening = Scheduler::Get().IsRunning(opening);
    if (isClosing || !holder->IsActiveSelf() || !(panelOpened || isOpening)) return;
    StopRoutine(opening);
    SetLeaving(panelCanvasGroup, true);
    RestartRoutine(closing, Close());
    leavingHolder = holder;
    RestartRoutine(hiding, HideLater(holder, secondsUntilHidden));
}

Routine PanelAnimator::HideLater(Ref<GameObject> holder, float seconds) {
    co_await RealSeconds(seconds);
    StopRoutine(closing);
    HideAtOnce(holder);
}

void PanelAnimator::HideAtOnce(const Ref<GameObject>& holder) {
    transform().SetLocalScale(1);
    SetLeaving(panelCanvasGroup, false);
    if (holder) holder->SetActive(false);
}

/// What lies around the panel may go while it moves. It comes back whole then, or not at all.
void PanelAnimator::OnDisable() {
    if (Scheduler::Get().IsRunning(hiding)) return HideAtOnce(leavingHolder);
    if (!Scheduler::Get().IsRunning(opening)) return;
    ShowAt(1);
    panelOpened = true;
}

}  // namespace harvale
