#include "lobby/map/WorldMapView.h"

#include <cmath>

#include "engine/scene/SceneFile.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WorldMapView, Component, camera, land, markerHolder, city, centre, zoom, smallestZoom,
                         largestZoom, highestLatitude)

// --- What is seen ----------------------------------------------------------------------------------------------------

double WorldMapView::PixelsOfDegree() const {
    constexpr double unitsAtZoom13 = 1920 / 6.0;
    return unitsAtZoom13 * std::exp2(zoom - 13) * object().GetComponentInParent<Canvas>()->Scale();
}

Vec2 WorldMapView::HalfSize() const {
    return Screen::Size() / float(2 * PixelsOfDegree());
}

void WorldMapView::Look() {
    constexpr float cameraHeight = 10;
    seenSize = Screen::Size();
    camera->height = 2 * HalfSize().y;
    camera->transform().SetPosition({float(centre.longitude), cameraHeight, float(centre.latitude)});
    land->Show(centre, HalfSize());
}

void WorldMapView::SetCentre(GeoPoint next) {
    centre = next;
    Look();
}

void WorldMapView::SetZoom(double level) {
    zoom = std::clamp(level, smallestZoom, largestZoom);
    Look();
}

GeoPoint WorldMapView::BottomRight() const {
    return PlaceUnder({Screen::Size().x, 0});
}

GeoPoint WorldMapView::PlaceUnder(Vec2 pixels) const {
    const Vec2 away = (pixels - Screen::Size() / 2.0F) / float(PixelsOfDegree());
    return {centre.longitude + away.x, centre.latitude + away.y};
}

void WorldMapView::ShowCity(const std::string& name, GeoPoint place) {
    constexpr double degreesToTheName = 0.17;  // from the city's middle: puts the name below the houses
    land->ShowCity(place);
    isCityInSea = !land->IsLand(place);
    city->SetLabel(name);
    city->SetPosition({place.longitude, place.latitude - degreesToTheName});
    city->object().SetActive(true);
}

// --- The player's hands ----------------------------------------------------------------------------------------------

void WorldMapView::OnTap(const PointerEvent& event) {
    lastTap = PlaceUnder(event.position);
    onTap.Raise();
}

void WorldMapView::OnDrag(const PointerEvent& event) {
    if (dragged) {
        const GeoPoint place = PlaceUnder(event.position);
        if (IsLand(place)) dragged->SetPosition(place);
        return;
    }
    if (!isMovable || Input::Get().Touches().size() > 1) return;
    const Vec2 moved = event.movement / float(PixelsOfDegree());
    SetCentre({std::clamp(centre.longitude - moved.x, -180.0, 180.0),
               std::clamp(centre.latitude - moved.y, -highestLatitude, highestLatitude)});
}

bool WorldMapView::OnWheel(float steps) {
    constexpr double levelsInAStep = 0.5;
    if (isMovable) SetZoom(zoom + levelsInAStep * steps);
    return true;
}

void WorldMapView::ReadPinch() {
    const std::vector<Touch>& touches = Input::Get().Touches();
    if (!isMovable || touches.size() != 2) return;
    const float now = glm::distance(touches[0].position, touches[1].position);
    const float before =
        glm::distance(touches[0].position - touches[0].movement, touches[1].position - touches[1].movement);
    if (now > 1 && before > 1 && now != before) SetZoom(zoom + std::log2(now / before));
}

void WorldMapView::OnFrame() {
    if (!Input::Get().IsPointerHeld()) dragged = nullptr;
    ReadPinch();
    if (seenSize == Screen::Size()) return;
    Look();
    onWindowChanged.Raise();
}

// --- Markers ---------------------------------------------------------------------------------------------------------

Ref<MapMarker> WorldMapView::AddMarker(const std::string& look, GeoPoint place, const std::string& label) {
    const Ref<MapMarker> marker = SceneFile::Make(look, markerHolder)->GetComponent<MapMarker>();
    marker->SetPosition(place);
    marker->SetLabel(label);
    return marker;
}

void WorldMapView::RemoveMarker(Ref<MapMarker> marker) {
    if (marker) GameObject::Destroy(marker->object());
}

void WorldMapView::RemoveAllMarkers() {
    for (GameObject* marker : markerHolder->children()) GameObject::Destroy(Ref<GameObject>(marker));
}

void WorldMapView::OnLateFrame() {
    TooltipStyle style;
    if (prepareTooltips) prepareTooltips(style);
    for (const GameObject* marker : markerHolder->children()) {
        const Ref<MapMarker> shown = marker->GetComponent<MapMarker>();
        PlaceOnScreen(*shown);
        shown->ShowTooltip(areTooltipsShown && prepareTooltips, style);
    }
    PlaceOnScreen(*city);
}

void WorldMapView::PlaceOnScreen(MapMarker& marker) const {
    const GeoPoint place = marker.Position();
    const Vec2 pixels(camera->WorldToScreen({float(place.longitude), 0, float(place.latitude)}));
    marker.rect().SetAnchoredPosition((pixels - Screen::Size() / 2.0F) /
                                      marker.object().GetComponentInParent<Canvas>()->Scale());
}

}  // namespace harvale
