#include "farm/placing/FootprintView.h"

#include "engine/draw/Palette.h"
#include "engine/world/MeshView.h"
#include "farm/placing/Feedback.h"
#include "farm/scene/GameManager.h"

namespace harvale {
namespace {

constexpr float cellPart = 0.88F, rimWidth = 0.08F;
constexpr float heightAboveObject = 0.1F;

int CellsAlongSide(const StandsOnGrid& footprint) {
    return int(footprint.carpetArea) + 1;
}

void AddRectangle(Mesh& mesh, Vec2 middle, Vec2 size, Color color) {
    Mesh part = Mesh::Plane(size.x, size.y, color);
    part.SetTexturePlaces({});
    mesh.Append(part, glm::translate(Mat4(1), {middle.x, 0, middle.y}));
}

}  // namespace

HARVALE_DEFINE_COMPONENT(FootprintView, Component)

Ref<FootprintView> FootprintView::MakeFor(Ref<StandsOnGrid> footprint) {
    const Ref<FootprintView> view = GameObject::Create("Footprint")->AddComponent<FootprintView>();
    view->Draw(footprint);
    return view;
}

/// The cells come first, so that their corners can be found again.
void FootprintView::Draw(Ref<StandsOnGrid> object) {
    footprint = object;
    const int count = CellsAlongSide(*footprint);
    const float half = float(count) / 2;
    cells = std::make_shared<Mesh>();
    for (int i = 0; i < count * count; ++i) {
        AddRectangle(*cells, {float(i / count) + 0.5F - half, float(i % count) + 0.5F - half}, Vec2(cellPart), {});
    }
    for (const float side : {-half, half}) {
        AddRectangle(*cells, {side, 0}, {rimWidth, 2 * half + rimWidth}, Palette::Get("milk"));
        AddRectangle(*cells, {0, side}, {2 * half + rimWidth, rimWidth}, Palette::Get("milk"));
    }
    const Ref<MeshView> view = this->object().AddComponent<MeshView>();
    view->castsShadow = false;
    view->SetMesh(cells);
    Follow();
}

void FootprintView::OnLateFrame() {
    if (!footprint || SamePlace(shownPlace, footprint->transform().Position())) return;
    Follow();
    Feedback::PlaySound("gridMove", 0.3F);
}

void FootprintView::Follow() {
    shownPlace = footprint->transform().Position();
    transform().SetPosition(shownPlace + Vec3(0, heightAboveObject, 0));
    ColorCells();
}

void FootprintView::ColorCells() {
    const Ref<Grid> grid = GameManager::instance()->gridSystem->GetCurrentGridInstanceByPosition(shownPlace);
    const Cell origin = grid ? grid->OriginOf(footprint->carpetArea, shownPlace) : Cell();
    const uint32_t free = PackColor(Palette::Get("leafLight")), taken = PackColor(Palette::Get("apple"));
    const int count = CellsAlongSide(*footprint);
    std::vector<MeshVertex>& corners = cells->EditVertices();
    for (int i = 0; i < count * count; ++i) {
        const Cell cell{origin.x + i / count, origin.z + i % count};
        const bool isFree = grid && grid->IsGridCarpetFree(Carpet::R0xC0, cell, footprint->object().InstanceId());
        for (int corner = 0; corner < 4; ++corner) corners[size_t(i * 4 + corner)].color = isFree ? free : taken;
    }
}

}  // namespace harvale
