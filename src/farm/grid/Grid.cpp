#include "farm/grid/Grid.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/text/Numbers.h"
#include "engine/world/LineView.h"
#include "engine/world/Physics.h"

namespace harvale {
namespace {

/// A point this close below a cell's border already counts to the next cell.
constexpr float border = 0.2F;

/// Height of the lines above the ground. Higher up, they would seem to lie beside their cells.
constexpr float lineHeight = 0.08F;

int CellAlong(float position, float start, float size) {
    return int((RoundHalfEven(position, 2) + double(border) - double(start)) / double(size));
}

int CellsAlongSide(Carpet carpet) {
    return int(carpet) + 1;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(Grid, Component, size, sqrWidth, sqrHeight, nodeOffset_Y, groundmask, accetableAssetsObject)

void Grid::OnCreate() {
    gridStartingPoint = transform().Position() - Vec3(size.x, 0, size.y) / 2.0F;
    noOfGrids_x = int(size.x / sqrWidth);
    noOfGrids_y = int(size.y / sqrHeight);
    grids.assign(size_t(noOfGrids_x * noOfGrids_y), 0);
}

bool Grid::canAssetPlacable(AssetType type) const {
    return std::find(accetableAssetsObject.begin(), accetableAssetsObject.end(), type) != accetableAssetsObject.end();
}

bool Grid::IsPointInThisInstance(Vec3 point) const {
    const Vec3 inside = point - gridStartingPoint;
    return inside.x > 0 && inside.x < size.x && inside.z > 0 && inside.z < size.y;
}

Cell Grid::CellAt(Vec3 point) const {
    return {CellAlong(point.x, gridStartingPoint.x, sqrWidth), CellAlong(point.z, gridStartingPoint.z, sqrHeight)};
}

Cell Grid::OriginOf(Carpet carpet, Vec3 point) const {
    const Cell cell = CellAt(point);
    const int half = CellsAlongSide(carpet) / 2;
    return {cell.x - half, cell.z - half};
}

Vec3 Grid::MiddleOf(Carpet carpet, Cell origin) const {
    const float half = float(CellsAlongSide(carpet)) / 2;
    return {gridStartingPoint.x + sqrWidth * (float(origin.x) + half), 0,
            gridStartingPoint.z + sqrHeight * (float(origin.z) + half)};
}

Vec3 Grid::GetCenterPoint(Carpet carpet, Cell origin) const {
    const Vec3 middle = MiddleOf(carpet, origin);
    const auto ground = Physics::GroundBelow(middle, {groundmask});
    return ground ? ground->point + ground->normal * nodeOffset_Y : middle;
}

Vec3 Grid::GetNearByGridPosition(Carpet carpet, Vec3 point) const {
    return GetCenterPoint(carpet, OriginOf(carpet, point));
}

// --- Who stands where ------------------------------------------------------------------------------------------------

bool Grid::Contains(Carpet carpet, Cell origin) const {
    return origin.x >= 0 && origin.z >= 0 && origin.x + int(carpet) < noOfGrids_x &&
           origin.z + int(carpet) < noOfGrids_y;
}

bool Grid::IsGridCarpetFree(Carpet carpet, Cell origin, int instanceId) const {
    if (!Contains(carpet, origin)) return false;
    for (int x = origin.x; x <= origin.x + int(carpet); ++x) {
        for (int z = origin.z; z <= origin.z + int(carpet); ++z) {
            if (At(x, z) != 0 && At(x, z) != instanceId) return false;
        }
    }
    return true;
}

bool Grid::IsGridCarpetFree(AssetType type, Carpet carpet, Vec3 point, int instanceId) const {
    return canAssetPlacable(type) && IsGridCarpetFree(carpet, OriginOf(carpet, point), instanceId);
}

Vec3 Grid::GetClosestAvailableArea(Carpet carpet, Vec3 point) const {
    Cell cell = CellAt(point);
    if (IsGridCarpetFree(carpet, cell)) return GetCenterPoint(carpet, cell);
    // A square spiral: sides of 1, 1, 2, 2, 3, 3... steps.
    static constexpr Cell directions[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    for (int side = 1, turn = 0; side % 2 == 0 || side < noOfGrids_x; ++turn) {
        const Cell direction = directions[turn % 4];
        for (int step = 0; step < side; ++step) {
            cell = {cell.x + direction.x, cell.z + direction.z};
            if (IsGridCarpetFree(carpet, cell)) return GetCenterPoint(carpet, cell);
        }
        if (turn % 2 == 1) ++side;
    }
    return Vec3(0);
}

Vec3 Grid::NearestFreePlace(Carpet carpet, Vec3 point, int instanceId) const {
    std::optional<Cell> nearest;
    const auto distance = [&](Cell origin) { return glm::distance(point, MiddleOf(carpet, origin)); };
    for (Cell origin; origin.x < noOfGrids_x; ++origin.x) {
        for (origin.z = 0; origin.z < noOfGrids_y; ++origin.z) {
            if (!IsGridCarpetFree(carpet, origin, instanceId)) continue;
            if (!nearest || distance(origin) < distance(*nearest)) nearest = origin;
        }
    }
    return nearest ? GetCenterPoint(carpet, *nearest) : Vec3(0);
}

void Grid::OccupyCarpet(Carpet carpet, Vec3 point, int instanceId) {
    const Cell origin = OriginOf(carpet, point);
    if (!Contains(carpet, origin)) return;
    for (int x = origin.x; x <= origin.x + int(carpet); ++x) {
        for (int z = origin.z; z <= origin.z + int(carpet); ++z) At(x, z) = instanceId;
    }
}

void Grid::FreeUpCarpet(int instanceId) {
    std::replace(grids.begin(), grids.end(), instanceId, 0);
}

// --- Lines -----------------------------------------------------------------------------------------------------------

/// One line that runs up and down all columns and then back and forth along all rows.
std::vector<Vec3> Grid::LinePoints() const {
    const auto point = [&](int x, int z) {
        return gridStartingPoint + Vec3(sqrWidth * float(x), lineHeight, sqrHeight * float(z));
    };
    std::vector<Vec3> points;
    for (int x = 0; x <= noOfGrids_x; ++x) {
        points.push_back(point(x, x % 2 == 0 ? 0 : noOfGrids_y));
        points.push_back(point(x, x % 2 == 0 ? noOfGrids_y : 0));
    }
    for (int z = 0; z <= noOfGrids_y; ++z) {
        points.push_back(point(z % 2 == 0 ? noOfGrids_x : 0, z));
        points.push_back(point(z % 2 == 0 ? 0 : noOfGrids_x, z));
    }
    return points;
}

void Grid::ShowGridLines() {
    const Ref<LineView> lines = object().GetOrAddComponent<LineView>();
    lines->SetWidth(0.06F);
    lines->SetPoints(LinePoints());
    RestartRoutine(fadingLines, FadeLines(1));
}

void Grid::HideGridLines() {
    if (GetComponent<LineView>()) RestartRoutine(fadingLines, FadeLines(0));
}

Routine Grid::FadeLines(float goal) {
    constexpr float seconds = 0.15F;
    const Ref<LineView> lines = GetComponent<LineView>();
    while (opacityOfLines != goal) {
        opacityOfLines = MoveTowards(opacityOfLines, goal, Clock::Get().FrameSeconds() / seconds);
        lines->SetColor(Palette::Get("milk").WithAlpha(opacityOfLines));
        co_await NextFrame();
    }
    if (goal == 0) lines->SetPoints({});
}

}  // namespace harvale
