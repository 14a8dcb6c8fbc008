#include "core/widgets/MoveBy.h"

#include <numbers>

#include "engine/base/Clock.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Canvas.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(MoveBy, Component, (Play, Stop), way, target, offset, seconds, playsAtOnce)

void MoveBy::OnEnable() {
    moving = target ? target : Ref<RectTransform>(object().rect());
    if (way == Way::Flash) Fade(0);
    if (playsAtOnce) Play();
}

void MoveBy::Play() {
    Stop();
    moving = target ? target : Ref<RectTransform>(object().rect());
    wholeWay = offset;
    moved = Vec2(0);
    time = 0;
    isPlaying = true;
}

void MoveBy::Stop() {
    if (!isPlaying) return;
    isPlaying = false;
    ShowAt(way == Way::Glide ? 1 : 0);
}

void MoveBy::OnFrame() {
    if (!isPlaying) return;
    time += Clock::Get().UnscaledFrameSeconds();
    const float part = seconds > 0 ? time / seconds : 1;
    if (part >= 1 && way != Way::Bounce) return Stop();
    ShowAt(part);
}

void MoveBy::ShowAt(float part) {
    switch (way) {
        case Way::Glide:
            return MoveTo(wholeWay * SmoothStep01(part));
        case Way::Bounce:
            return MoveTo(wholeWay * std::abs(std::sin(part * std::numbers::pi_v<float>)));
        case Way::Flash:
            MoveTo(wholeWay * part);
            return Fade(std::min(1.0F, 4 * std::min(part, 1 - part)));
    }
}

/// Adds only the difference: other code may move the element, too.
void MoveBy::MoveTo(Vec2 distance) {
    if (moving) moving->SetAnchoredPosition(moving->AnchoredPosition() + distance - moved);
    moved = distance;
}

void MoveBy::Fade(float alpha) const {
    const Ref<CanvasGroup> group = moving ? moving->object().GetComponent<CanvasGroup>() : nullptr;
    if (group) group->alpha = alpha;
}

}  // namespace harvale
