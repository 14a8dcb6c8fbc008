#pragma once
/// A sign that stands at a place of the world map, with a label. A held finger lifts it when somebody listens.

#include "engine/base/Event.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"
#include "lobby/map/GeoPoint.h"

namespace harvale {

/// What the farm's marker knows of its farm.
struct MarkerData {
    int id = 0;
    std::string name, description, code;
};

/// How labels look. Lengths are pixels of the window.
struct TooltipStyle {
    int fontSize = 0;
    std::string background;  ///< a box style
    Color textColor;
    Vec4 border{0}, margin{0};  ///< left, bottom, right, top
};

class MapMarker : public PointerTarget {
    HARVALE_COMPONENT(MapMarker)
public:
    MarkerData data;
    Event<Ref<MapMarker>> onLongPress, onPositionChanged;

    GeoPoint Position() const { return position; }
    void SetPosition(GeoPoint next);
    void SetLabel(const std::string& text);
    /// An empty label never shows.
    void ShowTooltip(bool shown, const TooltipStyle& style);

    bool TakesPresses() const override { return !onLongPress.Empty(); }
    void OnPointerDown(const PointerEvent&) override { secondsHeld = 0; }
    /// Also when the finger begins to drag the map.
    void OnPointerUp(const PointerEvent&) override { secondsHeld.reset(); }

protected:
    void OnFrame() override;

private:
    GeoPoint position;
    std::optional<float> secondsHeld;
    Ref<Image> tooltip;
    Ref<Text> label;
};

}  // namespace harvale
