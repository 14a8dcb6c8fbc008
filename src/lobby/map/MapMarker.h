#pragma once
/// A marker at a place on the world map, with a label. It takes long presses if `onLongPress` has a handler.

#include "engine/base/Event.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"
#include "lobby/map/GeoPoint.h"

namespace harvale {

/// The farm that a marker stands for.
struct MarkerData {
    int id = 0;
    std::string name, description, code;
};

/// How labels look. Lengths are pixels of the window.
struct TooltipStyle {
    int fontSize = 0;
    std::string background;  ///< name of a box style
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
    /// Shows or hides the label. An empty label always stays hidden.
    void ShowTooltip(bool shown, const TooltipStyle& style);

    bool TakesPresses() const override { return !onLongPress.Empty(); }
    void OnPointerDown(const PointerEvent&) override { secondsHeld = 0; }
    /// Cancels a press that isn't long enough yet. Also called when the finger begins to drag the map.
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
