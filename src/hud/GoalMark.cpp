#include "hud/GoalMark.h"

#include "engine/host/Address.h"
#include "engine/host/ElementReader.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GoalMark, Component, goal, ring, hand, margin)

std::optional<Rect> PlaceOn(const RectTransform& canvas, const Ref<GameObject>& goal) {
    if (!goal || !IsVisible(*goal)) return std::nullopt;
    const std::optional<Rect> pixels = ScreenRectOf(*goal);
    if (!pixels) return std::nullopt;
    const std::optional<Vec2> low = Canvas::PointOn(canvas, {pixels->x, pixels->y});
    const std::optional<Vec2> high = Canvas::PointOn(canvas, {pixels->x + pixels->width, pixels->y + pixels->height});
    if (!low || !high) return std::nullopt;
    return Rect{low->x, low->y, high->x - low->x, high->y - low->y};
}

void GoalMark::OnEnable() {
    if (!goal.empty()) shown = Address::Find(goal).object;
}

/// What it stands on may be seen for longer than its goal.
void GoalMark::OnDisable() {
    hand->SetActive(false);
    ring->object().SetActive(false);
}

void GoalMark::PutHand(Vec2 tip, float turn) {
    hand->rect()->SetAnchoredPosition(tip);
    hand->transform.SetLocalEulerAngles({0, 0, turn});
}

/// What has been marked may be gone or on its way while the marks still fade out.
void GoalMark::FadeOnlyOverGoal(const std::optional<Rect>& place) {
    if (place) {
        marked = shown;
        placeOfMarked = place;
    }
    const float alpha = place || PlaceOn(rect(), marked) == placeOfMarked ? 1 : 0;
    for (GameObject* mark : {&*hand, &ring->object()}) mark->GetComponent<CanvasGroup>()->alpha = alpha;
}

/// From above where there is no room below.
void GoalMark::OnLateFrame() {
    const std::optional<Rect> place = PlaceOn(rect(), shown);
    FadeOnlyOverGoal(place);
    hand->SetActive(place.has_value());
    ring->object().SetActive(place && shown->rect() && !isBeside);
    if (!place) return;
    if (isBeside) return PutHand({place->x + place->width, place->y + place->height / 2}, 90);
    constexpr float roomForHand = 180;
    const bool isLow = place->y < roomForHand;
    const float most = shown->rect() ? 34 : place->height;  // it shall not lie over a card's words
    const float depth = std::min(place->height * 0.35F, most);
    PutHand({place->x + place->width / 2, isLow ? place->y + place->height - depth : place->y + depth},
            isLow ? 180 : 0);
    ring->SetAnchoredPosition({place->x - margin, place->y - margin});
    ring->SetSizeDelta({place->width + 2 * margin, place->height + 2 * margin});
}

}  // namespace harvale
