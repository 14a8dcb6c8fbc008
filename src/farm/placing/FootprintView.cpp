#include "farm/placing/FootprintView.h"

#include "engine/draw/Palette.h"
#include "engine/world/MeshView.h"
#include "farm/placing/Feedback.h"
#include "farm/scene/GameManager.h"
#include "session/AssetInfo.h"

namespace harvale {
namespace {

constexpr float cellPart = 0.88F, widthOfEdge = 0.08F;
constexpr float height = 0.1F, heightOverOthers = 0.32F;  // the second is above the soil of other fields

int CellsAlongSide(const StandsOnGrid& footprint) {
    return int(footprint.carpetArea) + 1;
}

void AddRectangle(Mesh& mesh, Vec2 middle, Vec2 size) {
    Mesh part = Mesh::Plane(size.x, size.y, {});
    part.SetTextureCoordinates({});
    mesh.Append(part, glm::translate(Mat4(1), {middle.x, 0, middle.y}));
}

}  // namespace

HARVALE_DEFINE_COMPONENT(FootprintView, Component)

Ref<FootprintView> FootprintView::MakeFor(Ref<StandsOnGrid> footprint) {
    const Ref<FootprintView> view = GameObject::Create("Footprint")->AddComponent<FootprintView>();
    view->Draw(footprint);
    return view;
}

/// Adds the cells first, then the four sides of the rim: `ColorCells` finds them by their order.
void FootprintView::Draw(Ref<StandsOnGrid> object) {
    footprint = object;
    const int count = CellsAlongSide(*footprint);
    const float half = float(count) / 2;
    cells = std::make_shared<Mesh>();
    for (int i = 0; i < count * count; ++i) {
        AddRectangle(*cells, {float(i / count) + 0.5F - half, float(i % count) + 0.5F - half}, Vec2(cellPart));
    }
    for (const float side : {-half, half}) {
        AddRectangle(*cells, {side, 0}, {widthOfEdge, 2 * half + widthOfEdge});
        AddRectangle(*cells, {0, side}, {2 * half + widthOfEdge, widthOfEdge});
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
    const bool isFree = ColorCells();
    transform().SetPosition(shownPlace + Vec3(0, isFree ? height : heightOverOthers, 0));
}

/// Colours the rim, too, as many objects hide all their cells.
bool FootprintView::ColorCells() {
    const Ref<Grid> grid = GameManager::instance()->gridSystem->GetCurrentGridInstanceByPosition(shownPlace);
    const bool takesKind = grid && grid->canAssetPlacable(footprint->GetComponent<PlacedAsset>()->info.type);
    const Cell origin = grid ? grid->OriginOf(footprint->carpetArea, shownPlace) : Cell();
    const int count = CellsAlongSide(*footprint), cellCount = count * count;
    bool areAllFree = true;
    for (int i = 0; i < cellCount; ++i) {
        const Cell cell{origin.x + i / count, origin.z + i % count};
        const bool isFree = takesKind && grid->IsGridCarpetFree(Carpet::R0xC0, cell, footprint->object().InstanceId());
        Paint(i, isFree ? "leafLight" : "apple");
        areAllFree = areAllFree && isFree;
    }
    for (int side = 0; side < 4; ++side) Paint(cellCount + side, areAllFree ? "milk" : "apple");
    return areAllFree;
}

void FootprintView::Paint(int rectangle, const char* colorName) {
    const uint32_t color = PackColor(Palette::Get(colorName));
    std::vector<MeshVertex>& corners = cells->EditVertices();
    for (int corner = 0; corner < 4; ++corner) corners[size_t(rectangle * 4 + corner)].color = color;
}

}  // namespace harvale
