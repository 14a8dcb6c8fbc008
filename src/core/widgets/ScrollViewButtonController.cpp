#include "core/widgets/ScrollViewButtonController.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/ScopedFlag.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(ScrollViewButtonController, Component, (ScrollNext, ScrollPrevious), nextButton,
                                      prevButton, scrollRect, scrollAmount, smoothSpeed)

namespace {

constexpr float closeEnough = 0.01F;

}  // namespace

void ScrollViewButtonController::OnStart() {
    if (!nextButton || !prevButton || !scrollRect) return Log::Error("{} lacks a button or its list.", object().name());
    nextButton->onClick.Add([this] { ScrollNext(); });
    prevButton->onClick.Add([this] { ScrollPrevious(); });
}

void ScrollViewButtonController::Scroll(float direction) {
    if (!isScrolling && scrollRect) StartRoutine(SmoothScroll(direction));
}

float ScrollViewButtonController::Position() const {
    const Vec2 position = scrollRect->NormalizedPosition();
    return scrollRect->horizontal ? position.x : position.y;
}

void ScrollViewButtonController::SetPosition(float position) {
    Vec2 both = scrollRect->NormalizedPosition();
    (scrollRect->horizontal ? both.x : both.y) = position;
    scrollRect->SetNormalizedPosition(both);
}

Routine ScrollViewButtonController::SmoothScroll(float direction) {
    const ScopedFlag flag(isScrolling);
    const float target = Clamp01(Position() + scrollAmount * direction);
    while (std::abs(Position() - target) > closeEnough) {
        const float before = Position();
        const float next = Lerp(before, target, Clock::Get().FrameSeconds() * smoothSpeed);
        SetPosition(next);
        // Stops if the list can't scroll, because it has no axis or fits into its view: it would never reach the
        // target.
        if (next != before && Position() == before) co_return;
        co_await NextFrame();
    }
}

}  // namespace harvale
