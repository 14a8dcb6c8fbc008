#include "onboarding/Spotlight.h"

#include "engine/base/Clock.h"

namespace harvale {
namespace {

/// Puts an element at a place that counts from the canvas's lower left corner, as `parent` does.
void Put(RectTransform& element, const Rect& place, const Rect& parent) {
    element.SetAnchoredPosition({place.x - parent.x, place.y - parent.y});
    element.SetSizeDelta({place.width, place.height});
}

}  // namespace

HARVALE_DEFINE_COMPONENT(Spotlight, Component, shade, gap, secondGap, cover, goalMark, margin, fadeSpeed)

void Spotlight::OnLateFrame() {
    const float step = Clock::Get().FrameSeconds() * fadeSpeed;
    shade->alpha += std::clamp(wantedAlpha - shade->alpha, -step, step);
    std::vector<Rect> places;
    for (const Ref<GameObject>& goal : goals.bright) {
        if (const std::optional<Rect> place = PlaceOn(rect(), goal)) places.push_back(*place);
    }
    OpenGaps(places);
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
