#include "lobby/news/PopupSwipe.h"

#include "core/PopupPanel.h"
#include "engine/ui/Canvas.h"

namespace harvale {
namespace {

constexpr float speed = 5;           // share of the remaining way, each second
constexpr float beyondScreen = 100;  // so that the card is out of sight before it slows down

}  // namespace

HARVALE_DEFINE_COMPONENT(PopupSwipe, Component)

void PopupSwipe::EnableSwipe() {
    isSwipeEnabled = true;
    initialPosition = rect().AnchoredPosition();
    cardDirState = CardDirState::IDLE;
}

void PopupSwipe::OnBeginDrag(const PointerEvent& event) {
    cardDirState = CardDirState::IDLE;
    flick.Begin(event.position.x);
}

void PopupSwipe::OnDrag(const PointerEvent& event) {
    const float unitsPerPixel = 1 / object().GetComponentInParent<Canvas>()->Scale();
    rect().SetAnchoredPosition(rect().AnchoredPosition() + Vec2(event.movement.x * unitsPerPixel, 0));
    flick.Move(event.position.x);
}

void PopupSwipe::OnEndDrag(const PointerEvent& event) {
    const int direction = flick.End(event.position.x);
    cardDirState = direction > 0 ? CardDirState::RIGHT : direction < 0 ? CardDirState::LEFT : CardDirState::DEFAULT;
}

/// Distance that takes the whole card off the screen.
float PopupSwipe::WayOut() const {
    const Canvas& screen = object().GetComponentInParent<Canvas>()->Root();
    return (rect().Width() + screen.object().rect()->Width()) / 2;
}

void PopupSwipe::OnFrame() {
    if (!isSwipeEnabled || cardDirState == CardDirState::IDLE) return;
    const float side = cardDirState == CardDirState::RIGHT ? 1 : cardDirState == CardDirState::LEFT ? -1 : 0;
    const Vec2 target = initialPosition + Vec2(side * (WayOut() + beyondScreen), 0);
    const float share = Clamp01(Clock::Get().FrameSeconds() * speed);
    rect().SetAnchoredPosition(glm::mix(rect().AnchoredPosition(), target, share));
    if (side == 0 || glm::distance(rect().AnchoredPosition(), initialPosition) < WayOut()) return;
    DisableSwipe();
    PopupPanel::instance()->DeletePopupCard(object(), true);
}

}  // namespace harvale
