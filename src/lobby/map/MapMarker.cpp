#include "lobby/map/MapMarker.h"

#include "engine/base/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MapMarker, Component, position, tooltip, label)

void MapMarker::SetPosition(GeoPoint next) {
    if (next == position) return;
    position = next;
    onPositionChanged.Raise(this);
}

void MapMarker::SetLabel(const std::string& text) {
    if (label) label->SetText(text);
}

void MapMarker::ShowTooltip(bool shown, const TooltipStyle& style) {
    if (!tooltip || !label) return;
    const float scale = object().GetComponentInParent<Canvas>()->Scale();
    tooltip->SetStyle(style.background);
    label->size = float(style.fontSize) / scale;
    label->SetColor(style.textColor);
    tooltip->GetComponent<LineLayout>()->padding = (style.border + style.margin) / scale;
    tooltip->object().SetActive(shown && !label->text().empty());
}

void MapMarker::OnFrame() {
    constexpr float longPress = 0.5F;
    if (!secondsHeld) return;
    *secondsHeld += Clock::Get().FrameSeconds();
    if (*secondsHeld < longPress) return;
    secondsHeld.reset();
    onLongPress.Raise(this);
}

}  // namespace harvale
