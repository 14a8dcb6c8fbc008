#include "farm/placing/FarmCard.h"

#include "engine/world/CameraView.h"
#include "engine/world/Collider.h"

namespace harvale {
namespace {

/// Round corners: the tail cannot stand further out.
constexpr float cornerWidth = 64;

/// At the screen's upper edge the card lies over its object. Further down the tail would point at something else.
constexpr float mostBelowTip = 48;

Vec3 TopOf(const GameObject& object) {
    const Vec3 place = object.transform.Position();
    const Ref<Collider> collider = object.GetComponent<Collider>();
    return {place.x, collider ? collider->WorldBounds().max.y : place.y, place.z};
}

float Between(float value, float least, float most) {
    return std::max(least, std::min(value, most));
}

}  // namespace

HARVALE_DEFINE_COMPONENT(FarmCard, Component, holder, animator, tail, offsetHeight, margin)

void FarmCard::ShowAbove(Ref<GameObject> object) {
    target = object;
    animator->Show(holder);
    Follow();
}

void FarmCard::Hide() {
    target = nullptr;
    animator->Hide(holder);
}

void FarmCard::OnLateFrame() {
    if (target) Follow();
}

void FarmCard::Follow() {
    const Ref<CameraView> camera = CameraView::Main();
    if (!camera) return;
    const Vec3 pixels = camera->WorldToScreen(TopOf(*target) + Vec3(0, offsetHeight, 0));
    const std::optional<Vec2> tip = Canvas::PointOn(rect(), Vec2(pixels));
    if (!tip) return;
    const Rect safe = object().GetComponentInParent<Canvas>()->SafeArea();
    RectTransform& card = *holder->rect();
    const Vec2 size = card.SizeDelta(), fromPivot = -card.Pivot() * size;  // of the lower left corner
    const Vec2 lowest = Vec2(safe.x + margin.x, safe.y + margin.y) - fromPivot;
    const Vec2 highest = Vec2(safe.x + safe.width - margin.z, safe.y + safe.height - margin.w) - fromPivot - size;
    const Vec2 place(Between(tip->x, lowest.x, highest.x), Between(tip->y, lowest.y, highest.y));
    card.SetAnchoredPosition(place);
    const float reach = size.x / 2 - cornerWidth;
    tail->SetAnchoredPosition({Between(tip->x - place.x, -reach, reach), tail->AnchoredPosition().y});
    tail->object().SetActive(tip->y - place.y < mostBelowTip);
}

}  // namespace harvale
