#include "core/NotificationSwipe.h"

#include "core/PopupPanel.h"
#include "engine/base/Clock.h"
#include "engine/ui/Canvas.h"

namespace harvale {
namespace {

constexpr float speed = 5;          // per second, as a multiple of the distance that is left
constexpr float beyondHeight = 70;  // distance beyond the edge, or the toast would slow down in sight

}  // namespace

HARVALE_DEFINE_COMPONENT(NotificationSwipe, Component, isSwipeEnabled)

void NotificationSwipe::EnableSwipe() {
    isSwipeEnabled = true;
    notificationState = NotificationState::IDLE;
}

void NotificationSwipe::OnBeginDrag(const PointerEvent& event) {
    if (!isSwipeEnabled) return;
    initialPosition = rect().AnchoredPosition();
    notificationState = NotificationState::IDLE;
    flick.Begin(event.position.y);
}

void NotificationSwipe::OnDrag(const PointerEvent& event) {
    if (!isSwipeEnabled || event.position.y <= flick.Start()) return;
    const Ref<Canvas> canvas = object().GetComponentInParent<Canvas>();
    const float unitsPerPixel = canvas ? 1 / canvas->Scale() : 1;
    rect().SetAnchoredPosition(rect().AnchoredPosition() + Vec2(0, event.movement.y * unitsPerPixel));
    flick.Move(event.position.y);
}

void NotificationSwipe::OnEndDrag(const PointerEvent& event) {
    if (!isSwipeEnabled) return;
    notificationState = flick.End(event.position.y) > 0 ? NotificationState::UP : NotificationState::DEFAULT;
}

void NotificationSwipe::OnFrame() {
    if (!isSwipeEnabled || notificationState == NotificationState::IDLE) return;
    const float height = rect().Height();
    const bool isLeaving = notificationState == NotificationState::UP;
    SlideTo(initialPosition + Vec2(0, isLeaving ? height + beyondHeight : 0));
    const float distance = glm::distance(rect().AnchoredPosition(), initialPosition);
    if (isLeaving ? distance < height : distance >= 0.1F) return;
    notificationState = NotificationState::IDLE;
    if (!isLeaving) return;
    DisableSwipe();
    if (PopupPanel::exists()) PopupPanel::instance()->Close();
}

void NotificationSwipe::SlideTo(Vec2 target) {
    const float share = Clamp01(Clock::Get().FrameSeconds() * speed);
    rect().SetAnchoredPosition(glm::mix(rect().AnchoredPosition(), target, share));
}

}  // namespace harvale
