#include "lobby/map/MapLand.h"

#include <cmath>

#include "engine/world/MeshView.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MapLand, Component, colors, land, shore, foam, farthestFields)

void MapLand::OnCreate() {
    paper->isLit = false;
    FlatDrawing drawing;
    continents.Draw(drawing, land, shore, foam);
    Add("Continents", drawing);
}

Ref<GameObject> MapLand::Add(const std::string& name, FlatDrawing& drawing) {
    const Ref<GameObject> piece = GameObject::Create(name, object());
    const Ref<MeshView> view = piece->AddComponent<MeshView>();
    view->SetMesh(drawing.Take());
    view->ShareMaterial(paper);
    view->castsShadow = false;
    view->receivesShadow = false;
    view->standsStill = true;
    return piece;
}

void MapLand::Show(GeoPoint middle, Vec2 halfSize) {
    const bool isNear = halfSize.x <= farthestFields;
    const int left = int(std::floor(middle.longitude - halfSize.x)),
              bottom = int(std::floor(middle.latitude - halfSize.y));
    const int right = int(std::floor(middle.longitude + halfSize.x)),
              top = int(std::floor(middle.latitude + halfSize.y));
    std::erase_if(squares, [&](const auto& square) {
        const auto [x, y] = square.first;
        if (isNear && x >= left && x <= right && y >= bottom && y <= top) return false;
        GameObject::Destroy(square.second);
        return true;
    });
    if (!isNear) return;
    const Countryside countryside(continents, colors);
    for (int x = left; x <= right; ++x) {
        for (int y = bottom; y <= top; ++y) {
            Ref<GameObject>& square = squares[{x, y}];
            if (square) continue;
            FlatDrawing drawing;
            countryside.DrawSquare(drawing, x, y);
            square = Add("Square", drawing);
        }
    }
}

void MapLand::ShowCity(GeoPoint place) {
    GameObject::Destroy(city);
    FlatDrawing drawing;
    Countryside(continents, colors).DrawCity(drawing, Vec2(place.longitude, place.latitude));
    city = Add("City", drawing);
}

}  // namespace harvale
