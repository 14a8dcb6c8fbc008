#pragma once
/// The world from above, on an element that fills the window: the player drags, zooms and taps it. Markers stand on it.
///
///     map->SetCentre({-7.94, 53.42});
///     const Ref<MapMarker> pin = map->AddMarker("lobby/map/FarmPin", map->Centre(), "Sunny Acre");
///     Listen(map->onTap, [this, pin] { pin->SetPosition(map->LastTap()); });
///
/// A degree is as wide as it is high. At zoom 13 the 1920 units of a canvas show six degrees; each level halves or
/// doubles that.

#include "engine/world/CameraView.h"
#include "lobby/map/MapLand.h"
#include "lobby/map/MapMarker.h"

namespace harvale {

class WorldMapView : public PointerTarget {
    HARVALE_COMPONENT(WorldMapView)
public:
    GeoPoint Centre() const { return centre; }
    void SetCentre(GeoPoint next);
    double Zoom() const { return zoom; }
    void SetZoom(double level);
    /// The place in the lower right corner of the window.
    GeoPoint BottomRight() const;
    /// Sets whether the player may drag and zoom the map.
    void SetMovable(bool movable) { isMovable = movable; }

    Event<> onWindowChanged;
    Event<> onTap;
    GeoPoint LastTap() const { return lastTap; }
    /// True for land. While the shown city lies on an island that is too small to be drawn, true everywhere, so that a
    /// farm can be marked there.
    bool IsLand(GeoPoint place) const { return isCityInSea || land->IsLand(place); }

    /// Adds a marker; `look` is its template.
    Ref<MapMarker> AddMarker(const std::string& look, GeoPoint place, const std::string& label = "");
    void RemoveMarker(Ref<MapMarker> marker);
    void RemoveAllMarkers();
    /// Until the finger lifts, dragging moves this marker over the land, and not the map.
    void DragMarker(Ref<MapMarker> marker) { dragged = marker; }

    /// Sets whether markers show their labels.
    void ShowTooltips(bool shown) { areTooltipsShown = shown; }
    /// Called in every frame to set how the markers' labels look. Without it they are hidden.
    std::function<void(TooltipStyle&)> prepareTooltips;

    /// Shows a city with its name and houses, in place of the previous one.
    void ShowCity(const std::string& name, GeoPoint place);

    bool TakesDrags() const override { return true; }
    void OnTap(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    bool OnWheel(float steps) override;

protected:
    void OnStart() override { Look(); }
    void OnFrame() override;
    void OnLateFrame() override;

private:
    void ReadPinch();
    void Look();
    void PlaceOnScreen(MapMarker& marker) const;
    GeoPoint PlaceUnder(Vec2 pixels) const;
    double PixelsOfDegree() const;
    Vec2 HalfSize() const;  // half of what the window shows, in degrees

    Needed<CameraView> camera;
    Needed<MapLand> land;
    Needed<GameObject> markerHolder;
    Needed<MapMarker> city;
    GeoPoint centre;
    double zoom = 8, smallestZoom = 7.5, largestZoom = 15;
    double highestLatitude = 80;  // limit for the map's middle when it is dragged
    bool isMovable = true, areTooltipsShown = true, isCityInSea = false;
    GeoPoint lastTap;
    Ref<MapMarker> dragged;
    Vec2 seenSize{0};  // the window's size when the map was last drawn
};

}  // namespace harvale
