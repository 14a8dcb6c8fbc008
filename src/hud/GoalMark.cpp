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

/// Hides hand and ring before the tour's screen around them has faded out: their goal may already be gone.
void GoalMark::OnDisable() {
    hand->SetActive(false);
    ring->object().SetActive(false);
}

void GoalMark::PutHand(Vec2 tip, float turn) {
    hand->rect()->SetAnchoredPosition(tip);
    hand->transform.SetLocalEulerAngles({0, 0, turn});
}

/// Lets the marks fade out over their last goal. Once that is gone or moves, they vanish at once.
void GoalMark::FadeOnlyOverGoal(const std::optional<Rect>& place) {
    if (place) {
        marked = shown;
        placeOfMarked = place;
    }
    const float alpha = place || PlaceOn(rect(), marked) == placeOfMarked ? 1 : 0;
    for (GameObject* mark : {&*hand, &ring->object()}) mark->GetComponent<CanvasGroup>()->alpha = alpha;
}

/// The hand comes from above when there is no room below the goal.
void GoalMark::OnLateFrame() {
    const std::optional<Rect> place = PlaceOn(rect(), shown);
    FadeOnlyOverGoal(place);
    hand->SetActive(place.has_value());
    ring->object().SetActive(place && shown->rect() && !isBeside);
    if (!place) return;
    if (isBeside) return PutHand({place->x + place->width, place->y + place->height / 2}, 90);
    constexpr float roomForHand = 180;
    const bool isLow = place->y < roomForHand;
    const float most = shown->rect() ? 34 : place->height;  // keeps the hand off a card's text
    const float depth = std::min(place->height * 0.35F, most);
    PutHand({place->x + place->width / 2, isLow ? place->y + place->height - depth : place->y + depth},
            isLow ? 180 : 0);
    ring->SetAnchoredPosition({place->x - margin, place->y - margin});
    ring->SetSizeDelta({place->width + 2 * margin, place->height + 2 * margin});
}

}  // namespace harvale
