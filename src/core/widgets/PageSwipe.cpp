#include "core/widgets/PageSwipe.h"

#include "engine/base/Clock.h"
#include "engine/base/ScopedFlag.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Screen.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PageSwipe, Component, percentThreshold, totalPages, currentPage, indicatorOnColor,
                         indicatorOffColor, indicatorHolder, autoScroll, SmoothMoveBool)

namespace {

constexpr double secondsPerPage = 4, secondsOnLastPage = 2;
/// Shorter than any frame: the pages jump back.
constexpr float returnSeconds = 0.0001F;

}  // namespace

void PageSwipe::OnStart() {
    autoScroll = true;
    StartRoutine(AutoScroll());
}

Routine PageSwipe::AutoScroll() {
    co_await Seconds(secondsPerPage);
    if (!autoScroll) co_return;
    if (currentPage < totalPages) GoTo(currentPage + 1);
    StartRoutine(currentPage == totalPages ? ReturnToFirst() : AutoScroll());
}

/// Goes back to the first page, even if the player has swiped meanwhile.
Routine PageSwipe::ReturnToFirst() {
    co_await Seconds(secondsOnLastPage);
    ColorIndicator(std::exchange(currentPage, 1), indicatorOffColor);
    StartRoutine(SmoothMove());
    ColorIndicator(1, indicatorOnColor);
    ColorIndicator(totalPages, indicatorOffColor);
    StartRoutine(AutoScroll());
}

Routine PageSwipe::SmoothMove() {
    const ScopedFlag flag(SmoothMoveBool);
    const Vec2 from = rect().AnchorMin();
    for (float time = 0; time <= 1;) {
        time += Clock::Get().FrameSeconds() / returnSeconds;
        const Vec2 corner = glm::mix(from, Vec2(0), SmoothStep01(time));
        rect().SetAnchors(corner, corner + Vec2(1));
        co_await NextFrame();
    }
}

void PageSwipe::OnEndDrag(const PointerEvent& event) {
    const float swiped = (event.pressPosition.x - event.position.x) / Screen::Size().x;
    if (SmoothMoveBool || std::abs(swiped) < percentThreshold) return;
    autoScroll = false;
    const int next = currentPage + (swiped > 0 ? 1 : -1);
    GoTo(next > totalPages ? 1 : next < 1 ? totalPages : next);
}

void PageSwipe::GoTo(int page) {
    const int before = std::exchange(currentPage, page);
    ColorIndicator(page, indicatorOnColor);
    ColorIndicator(before, indicatorOffColor);
    ShowPage(page);
}

void PageSwipe::ShowPage(int page) {
    rect().SetAnchors({1 - page, 0}, {2 - page, 1});
    rect().SetOffsetMin(Vec2(0));
    rect().SetOffsetMax(Vec2(0));
}

void PageSwipe::ColorIndicator(int page, Color color) {
    const Ref<GameObject> indicator = indicatorHolder ? indicatorHolder->Child(size_t(page - 1)) : nullptr;
    if (indicator) indicator->GetComponent<Image>()->SetColor(color);
}

}  // namespace harvale
