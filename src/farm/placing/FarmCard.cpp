#include "farm/placing/FarmCard.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/world/CameraView.h"
#include "engine/world/Collider.h"
#include "farm/camera/CamMovement.h"

namespace harvale {
namespace {

/// Shape of the object's collider, or a point for an object without one.
Solid ShapeOf(const GameObject& object) {
    const Ref<Collider> collider = object.GetComponent<Collider>();
    return collider ? collider->WorldSolid() : Solid{.center = object.transform.Position()};
}

/// Corners of a box, or of the box around a sphere.
std::array<Vec3, 8> CornersOf(const Solid& solid) {
    std::array<Vec3, 8> corners;
    for (int i = 0; i < 8; ++i) {
        const Vec3 side(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1);
        corners[size_t(i)] = solid.center + solid.axes * (side * (solid.halfSize + solid.radius));
    }
    return corners;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(FarmCard, Component, holder, animator, tail, head, offsetHeight, margin)

Ref<GameObject> FarmCard::Shown() {
    for (const FarmCard* card : World::On<FarmCard>()) {
        if (card->isShown) return *card->holder;
    }
    return {};
}

void FarmCard::ShowAt(Ref<GameObject> object) {
    const bool hasRoom = HasRoom(true);
    isPassedOn = hasRoom && CanBeSeen();
    if (target != object && !isPassedOn) holder->SetActive(false);  // restarts the card, to grow out of the new object
    target = object;
    isShown = true;
    isLeft = isBeside = false;
    awaitedSince = Clock::Get().FrameCount();
    isAwaited = !hasRoom;
    if (!isAwaited) animator->Show(holder);
}

void FarmCard::Hide() {
    isShown = false;
    animator->Hide(holder);
}

/// A closing card counts as gone once it has almost faded out.
bool FarmCard::CanBeSeen() const {
    constexpr float lost = 0.1F;
    return holder->IsActiveSelf() && holder->GetComponent<CanvasGroup>()->alpha > lost;
}

/// False while another card still fades out. For a new card, open ones count, too: they may close later in this frame.
bool FarmCard::HasRoom(bool isNew) const {
    for (const FarmCard* card : World::On<FarmCard>()) {
        if (card != this && (isNew || !card->isShown) && card->CanBeSeen()) return false;
    }
    return true;
}

void FarmCard::OnLateFrame() {
    if (!isShown) return;
    if (!target) return Hide();
    if (isAwaited && awaitedSince != Clock::Get().FrameCount() && HasRoom(false)) {
        isAwaited = false;
        animator->Show(holder);
    }
    Follow();
}

void FarmCard::Follow() {
    // Chooses the side for the end of the camera's movement: after a tap, the camera still glides to the object.
    const Vec3 wayOfCamera = CamMovement::exists() ? CamMovement::instance()->WayLeft() : Vec3(0);
    const std::optional<CardTarget> seen = SeeTarget(), later = SeeTarget(wayOfCamera);
    if (!seen || !later) return;
    const float headHeight = head && head->IsActiveSelf() ? head->rect()->Height() : 0;
    CardShape card{.size = holder->rect()->Size(), .head = headHeight};
    const std::pair side(isLeft, isBeside);
    isLeft = IsLeftBetter(card, *later, FreeArea(), isLeft);
    isBeside = !FindCardPlace(card, *later, FreeArea(), isLeft).canPoint;
    if (isBeside) card.highestAbove = 0;
    const CardPlace next = FindCardPlace(card, *seen, FreeArea(), isLeft);
    const bool isElsewhere = std::exchange(isPassedOn, false) || side != std::pair(isLeft, isBeside);
    GlideTo(next.corner, isElsewhere && CanBeSeen());
    StandAt(next);
}

/// Glides when the card changes its side or its object; otherwise it follows at once.
void FarmCard::GlideTo(Vec2 next, bool isElsewhere) {
    constexpr float waysInSecond = 12;
    if (isElsewhere) wayLeft = place - next;
    wayLeft *= 1 - Clamp01(waysInSecond * Clock::Get().FrameSeconds());
    place = next + wayLeft;
}

/// Outline of the target on the screen, as seen once the camera has moved by `wayOfCamera`. None without a main camera.
std::optional<CardTarget> FarmCard::SeeTarget(Vec3 wayOfCamera) const {
    const Ref<CameraView> camera = CameraView::Main();
    if (!camera) return std::nullopt;
    const auto onCanvas = [&](Vec3 point) {
        return Canvas::PointOn(rect(), Vec2(camera->WorldToScreen(point - wayOfCamera)));
    };
    const Vec3 place = target->transform.Position();
    Vec2 least(std::numeric_limits<float>::max()), most = -least;
    float height = place.y;
    for (const Vec3 corner : CornersOf(ShapeOf(*target))) {
        const std::optional<Vec2> point = onCanvas(corner);
        if (!point) return std::nullopt;
        least = glm::min(least, *point);
        most = glm::max(most, *point);
        height = std::max(height, corner.y);
    }
    const std::optional<Vec2> top = onCanvas({place.x, height + offsetHeight, place.z});
    if (!top) return std::nullopt;
    return CardTarget{*top, {least.x, least.y, most.x - least.x, most.y - least.y}};
}

Rect FarmCard::FreeArea() const {
    const Rect safe = object().GetComponentInParent<Canvas>()->SafeArea();
    return {safe.x + margin.x, safe.y + margin.y, safe.width - margin.x - margin.z, safe.height - margin.y - margin.w};
}

/// Puts the pivot at the tip: the card grows out of the point that it points at.
void FarmCard::StandAt(const CardPlace& place) {
    RectTransform& card = *holder->rect();
    const Vec2 size = card.Size(), pivot = (place.tip - place.corner) / size;
    if (card.Pivot() != pivot) card.SetPivot(pivot);
    card.SetAnchoredPosition(place.tip + wayLeft);
    tail->SetAnchoredPosition(place.tail - size / 2.0F);
    tail->object().SetActive(place.canPoint);
}

}  // namespace harvale
