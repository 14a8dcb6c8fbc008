#include "hud/Spotlight.h"

#include "engine/base/Clock.h"

namespace harvale {
namespace {

/// Puts an element at a place that counts from the canvas's lower left corner, as `parent` does.
void Put(RectTransform& element, const Rect& place, const Rect& parent) {
    element.SetAnchoredPosition({place.x - parent.x, place.y - parent.y});
    element.SetSizeDelta({place.width, place.height});
}

/// Small things on the farm would be lost without what lies around them.
Rect WithSurroundings(const Rect& place) {
    constexpr Vec2 least(260, 220);
    const Vec2 more = glm::max(least - Vec2(place.width, place.height), Vec2(0));
    return {place.x - more.x / 2, place.y - more.y / 2, place.width + more.x, place.height + more.y};
}

Rect Around(const std::vector<Rect>& places) {
    Vec2 low(places[0].x, places[0].y), high = low;
    for (const Rect& place : places) {
        low = glm::min(low, {place.x, place.y});
        high = glm::max(high, {place.x + place.width, place.y + place.height});
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

HARVALE_DEFINE_COMPONENT(Spotlight, Component, shade, gap, secondGap, cover, goalMark, glass, margin, fadeSpeed)

void Spotlight::OnLateFrame() {
    const float step = Clock::Get().FrameSeconds() * fadeSpeed;
    shade->alpha += std::clamp(wantedAlpha - shade->alpha, -step, step);
    std::vector<Rect> places;
    for (const Ref<GameObject>& goal : goals.bright) {
        const std::optional<Rect> place = PlaceOn(rect(), goal);
        if (place) places.push_back(goal->rect() ? *place : WithSurroundings(*place));
    }
    if (goals.isOneSpot && !places.empty()) places = {Around(places)};
    OpenGaps(places);
    glass->object().SetActive(goals.isOnlyShown && !places.empty());
    if (!places.empty()) Put(glass->rect(), Around(places), {});
    goalMark->ShowOn(goals.hand);
}

/// A gap without a goal has no size.
void Spotlight::OpenGaps(const std::vector<Rect>& places) {
    const auto placeOf = [&](size_t i) {
        if (i >= places.size()) return Rect{};
        const Rect& place = places[i];
        return Rect{place.x - margin, place.y - margin, place.width + 2 * margin, place.height + 2 * margin};
    };
    const Rect all{0, 0, rect().Width(), rect().Height()}, first = placeOf(0), second = placeOf(1);
    Put(*gap, first, all);
    Put(*secondGap, second, first);
    Put(*cover, all, second);
}

}  // namespace harvale
