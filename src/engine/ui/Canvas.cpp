#include "engine/ui/Canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/ProcessValue.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"
#include "engine/ui/Screen.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Canvas, Component, mode, order, overridesOrder, match, extraChannels)
HARVALE_DEFINE_COMPONENT(Raycaster, Component)
HARVALE_DEFINE_COMPONENT(CanvasGroup, Component, alpha, interactable, takesTaps, comesFor, lingersFor)
HARVALE_DEFINE_COMPONENT(SafeAreaFitter, Component, left, right, top, bottom, margin, widest)

namespace {

ProcessValue<double> lastGoneAt;

size_t Depth(const GameObject& object) {
    size_t depth = 0;
    for (const GameObject* above = object.parent(); above; above = above->parent()) ++depth;
    return depth;
}

/// Whether one object is drawn before another: parents before children, then siblings in their order.
bool IsEarlierInTree(const GameObject& a, const GameObject& b) {
    const GameObject *x = &a, *y = &b;
    const size_t depthX = Depth(a), depthY = Depth(b);
    for (size_t i = depthY; i < depthX; ++i) x = x->parent();
    for (size_t i = depthX; i < depthY; ++i) y = y->parent();
    if (x == y) return depthX < depthY;
    while (x->parent() != y->parent()) {
        x = x->parent();
        y = y->parent();
    }
    return x->SiblingIndex() < y->SiblingIndex();
}

}  // namespace

// --- Place on the screen ---------------------------------------------------------------------------------------------

const Canvas& Canvas::Root() const {
    const Canvas* root = this;
    for (const GameObject* above = object().parent(); above; above = above->parent()) {
        if (const Ref<Canvas> canvas = above->GetComponent<Canvas>()) root = canvas.Get();
    }
    return *root;
}

float Canvas::ScaleFor(Vec2 pixels) const {
    const Vec2 scale = pixels / reference;
    if (match < 0) return std::min(scale.x, scale.y);
    // Interpolates logarithmically: half way from 0.5 to 2 is 1.
    return std::exp2(Lerp(std::log2(scale.x), std::log2(scale.y), match));
}

float Canvas::Scale() const {
    const Canvas& root = Root();
    return root.mode == Mode::World ? 1 : root.ScaleFor(Screen::Size());
}

Rect Canvas::SafeArea() const {
    const Rect area = Screen::SafeArea();
    const float scale = Scale();
    return {area.x / scale, area.y / scale, area.width / scale, area.height / scale};
}

void Canvas::FitToScreen() {
    for (Canvas* canvas : World::On<Canvas>()) {
        if (canvas->fittedSize != Screen::Size() || canvas->fittedMatch != canvas->match) canvas->Fit();
    }
}

void Canvas::Fit() {
    fittedSize = Screen::Size();
    fittedMatch = match;
    if (mode == Mode::World || !IsRoot()) return;
    const Ref<RectTransform> rectangle = object().GetOrAddComponent<RectTransform>();
    const float scale = ScaleFor(fittedSize);
    rectangle->SetPivot({0.5F, 0.5F});
    rectangle->SetSize(fittedSize / scale);
    transform().SetLocalScale(scale);
    transform().SetPosition(Vec3(fittedSize / 2.0F, 0));
}

Mat4 Canvas::View() const {
    if (Root().mode == Mode::World) return Screen::WorldToClip();
    // Scales z to 0: a card that flips would be clipped by the near and far planes.
    return glm::scale(glm::inverse(Screen::ClipToPixels()), Vec3(1, 1, 0));
}

Vec2 Canvas::WorldToScreen(Vec3 point) const {
    if (Root().mode != Mode::World) return {point.x, point.y};
    const Vec4 pixels = Screen::ClipToPixels() * Screen::WorldToClip() * Vec4(point, 1);
    return Vec2(pixels) / pixels.w;
}

Vec3 Canvas::ScreenToWorld(Vec2 pixels) const {
    if (Root().mode != Mode::World) return {pixels, 0};
    const std::optional<Vec2> point = PointOn(rect(), pixels);
    if (!point) return transform().Position();
    const Rect own = rect().LocalRect();
    return transform().ToWorld({own.x + point->x, own.y + point->y, 0});
}

std::optional<Vec2> Canvas::PointOn(const RectTransform& element, Vec2 pixels) {
    const Ref<Canvas> canvas = element.object().GetComponentInParent<Canvas>();
    const Mat4& place = element.transform().LocalToWorld();
    const bool isInWorld = canvas && canvas->Root().mode == Mode::World;
    const Mat4 toPixels = isInWorld ? Screen::ClipToPixels() * Screen::WorldToClip() * place : place;
    // The element is flat (z = 0): a 3 x 3 matrix maps it to pixels, its inverse back.
    const auto column = [&](int i) { return Vec3(toPixels[i].x, toPixels[i].y, toPixels[i].w); };
    const glm::mat3 flat(column(0), column(1), column(3));
    constexpr float edgeOn = 1e-6F;  // below this, the element is seen edge-on
    if (std::abs(glm::determinant(flat)) < edgeOn) return std::nullopt;
    const Vec3 back = glm::inverse(flat) * Vec3(pixels, 1);
    if (back.z <= 0) return std::nullopt;
    const Rect own = element.LocalRect();
    return Vec2(back) / back.z - Vec2(own.x, own.y);
}

// --- Order -----------------------------------------------------------------------------------------------------------

const std::vector<Canvas*>& Canvas::Layers() {
    static std::vector<Canvas*> layers;
    layers.clear();
    for (Canvas* canvas : World::On<Canvas>()) {
        const Canvas& root = canvas->Root();
        if (canvas != &root && !canvas->overridesOrder) continue;
        canvas->layerMode = 2 - int(root.mode);
        canvas->layerDistance = 0;
        if (root.mode == Mode::World) {
            canvas->layerDistance = (Screen::WorldToClip() * Vec4(canvas->transform().Position(), 1)).w;
        }
        layers.push_back(canvas);
    }
    std::sort(layers.begin(), layers.end(), [](const Canvas* a, const Canvas* b) {
        if (a->layerMode != b->layerMode) return a->layerMode < b->layerMode;
        if (a->order != b->order) return a->order < b->order;
        if (a->layerDistance != b->layerDistance) return a->layerDistance > b->layerDistance;
        return a != b && IsEarlierInTree(a->object(), b->object());
    });
    return layers;
}

// --- Groups ----------------------------------------------------------------------------------------------------------

void CanvasGroup::OnEnable() {
    arrivesAt = Clock::Get().RealSeconds() + comesFor * (1 - Remains());
}

void CanvasGroup::OnDisable() {
    if (comesFor == 0 && arrivesAt == Clock::Get().RealSeconds()) return;  // activated in this frame: no fade-out
    goneAt = Clock::Get().RealSeconds() + lingersFor * Arrived();
    lastGoneAt = std::max(*lastGoneAt, goneAt);
}

float CanvasGroup::Arrived() const {
    return comesFor > 0 ? 1 - Clamp01(float(arrivesAt - Clock::Get().RealSeconds()) / comesFor) : 1;
}

float CanvasGroup::Remains() const {
    return lingersFor > 0 ? Clamp01(float(goneAt - Clock::Get().RealSeconds()) / lingersFor) : 0;
}

bool CanvasGroup::IsAnyLingering() {
    return Clock::Get().RealSeconds() < *lastGoneAt;
}

// --- Safe area -------------------------------------------------------------------------------------------------------

void SafeAreaFitter::OnFrame() {
    const Ref<Canvas> canvas = object().GetComponentInParent<Canvas>();
    if (!canvas) return;
    const Rect area = canvas->SafeArea();
    const Vec2 whole = Screen::Size() / canvas->Scale();
    Vec2 from(left ? area.x : 0, bottom ? area.y : 0);
    Vec2 to(right ? area.x + area.width - whole.x : 0, top ? area.y + area.height - whole.y : 0);
    from += Vec2(margin.x, margin.y);
    to -= Vec2(margin.z, margin.w);
    const float tooWide = whole.x + to.x - from.x - widest;
    if (widest > 0 && tooWide > 0) {
        from.x += tooWide / 2;
        to.x -= tooWide / 2;
    }
    if (rect().OffsetMin() == from && rect().OffsetMax() == to && rect().AnchorMax() == Vec2(1)) return;
    rect().SetAnchors(Vec2(0), Vec2(1));
    rect().SetOffsetMin(from);
    rect().SetOffsetMax(to);
}

}  // namespace harvale
