#include "onboarding/Spotlight.h"

#include "engine/base/Clock.h"
#include "engine/host/ElementReader.h"
#include "engine/ui/Screen.h"

namespace harvale {
namespace {

/// Puts an element at a place that counts from the canvas's lower left corner, as `parent` does.
void Put(RectTransform& element, const Rect& place, const Rect& parent) {
    element.SetAnchoredPosition({place.x - parent.x, place.y - parent.y});
    element.SetSizeDelta({place.width, place.height});
}

}  // namespace

HARVALE_DEFINE_COMPONENT(Spotlight, Component, shade, gap, secondGap, cover, ring, hand, margin, fadeSpeed)

void Spotlight::OnLateFrame() {
    const float step = Clock::Get().FrameSeconds() * fadeSpeed;
    shade->alpha += std::clamp(wantedAlpha - shade->alpha, -step, step);
    std::vector<Rect> places;
    for (const Ref<GameObject>& goal : goals.bright) {
        if (const std::optional<Rect> place = PlaceOf(goal)) places.push_back(*place);
    }
    OpenGaps(places);
    PointAt(PlaceOf(goals.hand));
}

std::optional<Rect> Spotlight::PlaceOf(const Ref<GameObject>& goal) const {
    if (!goal || !IsVisible(*goal)) return std::nullopt;
    const std::optional<Rect> pixels = ScreenRectOf(*goal);
    if (!pixels) return std::nullopt;
    const float bottom = Screen::Size().y - pixels->y - pixels->height;
    const std::optional<Vec2> low = Canvas::PointOn(rect(), {pixels->x, bottom});
    const std::optional<Vec2> high = Canvas::PointOn(rect(), {pixels->x + pixels->width, bottom + pixels->height});
    if (!low || !high) return std::nullopt;
    return Rect{low->x, low->y, high->x - low->x, high->y - low->y};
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

/// From above where there is no room below.
void Spotlight::PointAt(const std::optional<Rect>& place) {
    hand->SetActive(place.has_value());
    ring->object().SetActive(place && goals.hand->rect());
    if (!place) return;
    constexpr float roomForHand = 180;
    const bool isLow = place->y < roomForHand;
    hand->rect()->SetAnchoredPosition(
        {place->x + place->width / 2, isLow ? place->y + place->height * 0.7F : place->y + place->height * 0.35F});
    hand->transform.SetLocalEulerAngles({0, 0, isLow ? 180.0F : 0.0F});
    Put(*ring, {place->x - margin, place->y - margin, place->width + 2 * margin, place->height + 2 * margin}, {});
}

}  // namespace harvale
