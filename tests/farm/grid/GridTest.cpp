// Where objects may stand on the farm's grids.

#include "farm/grid/GridController.h"

#include <gtest/gtest.h>

#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"

namespace harvale {
namespace {

class GridTest : public testing::Test {
protected:
    GridTest() {
        RegisterComponents<Grid, GridController>();
        const auto text =
            JsonValue::Parse(R"({"name": "Farm", "GridController": {"myGrid": ["Field", "Yard"]}, "children": [
            {"name": "Field", "position": [5, 0, 5], "Grid": {"size": [10, 10], "accetableAssetsObject": ["Crop", "decor"]}},
            {"name": "Yard", "position": [25, 0, 5], "Grid": {"size": [10, 10], "accetableAssetsObject": ["House", "decor"]}}]})");
        const Ref<GameObject> farm = GameObject::Clone(*SceneFile::Parse(*text));
        controller = farm->GetComponent<GridController>();
        field = farm->Child(0)->GetComponent<Grid>();
    }

    World world;
    Ref<GridController> controller;
    Ref<Grid> field;
};

TEST_F(GridTest, PointsJustBelowABorderCountToTheNextCell) {
    EXPECT_EQ(field->CellAt({2.79F, 0, 2.79F}), (Cell{2, 2}));
    EXPECT_EQ(field->CellAt({2.8F, 0, 2.8F}), (Cell{3, 3}));
}

TEST_F(GridTest, AFootprintCoversItsCellsAndNoneWhenItSticksOut) {
    EXPECT_EQ(field->OriginOf(Carpet::R3xC3, {5.5F, 0, 5.5F}), (Cell{3, 3}));
    field->OccupyCarpet(Carpet::R3xC3, {5.5F, 0, 5.5F}, 41);
    EXPECT_FALSE(field->IsGridCarpetFree(Carpet::R0xC0, Cell{3, 3}));
    EXPECT_FALSE(field->IsGridCarpetFree(Carpet::R0xC0, Cell{6, 6}));
    EXPECT_TRUE(field->IsGridCarpetFree(Carpet::R0xC0, Cell{7, 6}));
    field->FreeUpCarpet(41);
    EXPECT_TRUE(field->IsGridCarpetFree(Carpet::R3xC3, Cell{3, 3}));

    EXPECT_EQ(field->OriginOf(Carpet::R3xC3, {1.5F, 0, 1.5F}), (Cell{-1, -1}));
    field->OccupyCarpet(Carpet::R3xC3, {1.5F, 0, 1.5F}, 42);
    EXPECT_TRUE(field->IsGridCarpetFree(Carpet::R9xC9, Cell{0, 0}));
}

TEST_F(GridTest, TheNearestFreePlaceIsLookedForInASpiralThenOnTheOtherGrids) {
    const Vec3 start(4.5F, 0, 4.5F);
    EXPECT_EQ(controller->GetClosestAvailableAreaForInstance(AssetType::Crop, Carpet::R0xC0, start),
              Vec3(4.5F, 0, 4.5F));
    field->OccupyCarpet(Carpet::R0xC0, start, 1);
    EXPECT_EQ(controller->GetClosestAvailableAreaForInstance(AssetType::Crop, Carpet::R0xC0, start),
              Vec3(5.5F, 0, 4.5F));
    EXPECT_EQ(controller->GetClosestAvailableAreaForInstance(AssetType::House, Carpet::R9xC9, start), Vec3(25, 0, 5));
    EXPECT_EQ(controller->GetClosestAvailableAreaForInstance(AssetType::House, Carpet::R10x10, start), Vec3(0));
    EXPECT_EQ(controller->GetClosestAvailableAreaForInstance(AssetType::House, Carpet::R1xC1, start), Vec3(26, 0, 6));
    EXPECT_EQ(controller->GetClosestAvailableAreaForInstance(AssetType::Barn, Carpet::R0xC0, start), Vec3(0));
}

TEST_F(GridTest, WhatIsPutBesideAllGridsGoesToTheNearestFreePlace) {
    const auto nearest = [this](AssetType type, Vec3 point) {
        return controller->NearestFreePlace(type, Carpet::R0xC0, point);
    };
    EXPECT_EQ(nearest(AssetType::House, {12, 0, 3.4F}), Vec3(20.5F, 0, 3.5F));
    EXPECT_EQ(nearest(AssetType::Crop, {28, 0, 12}), Vec3(9.5F, 0, 9.5F));
    EXPECT_EQ(nearest(AssetType::decor, {31, 0, 4.5F}), Vec3(29.5F, 0, 4.5F));
    EXPECT_EQ(nearest(AssetType::Barn, {12, 0, 3}), Vec3(0));

    const Ref<Grid> yard = controller->GetCurrentGridInstanceByPosition({25, 0, 5});
    yard->OccupyCarpet(Carpet::R8xC8, {25.5F, 0, 5.5F}, 1);
    EXPECT_EQ(nearest(AssetType::decor, {31, 0, 4.5F}), Vec3(29.5F, 0, 0.5F));
    yard->OccupyCarpet(Carpet::R9xC9, {25, 0, 5}, 1);
    EXPECT_EQ(nearest(AssetType::decor, {31, 0, 4.5F}), Vec3(9.5F, 0, 4.5F)) << "the yard is full";
}

TEST_F(GridTest, AnEdgeBelongsToNoGridAndEachGridTakesItsOwnKinds) {
    EXPECT_FALSE(controller->GetCurrentGridInstanceByPosition({10, 0, 5}));
    EXPECT_TRUE(controller->IsGridCarpetFreeForInstance(AssetType::Crop, Carpet::R1xC1, {5, 0, 5}));
    EXPECT_FALSE(controller->IsGridCarpetFreeForInstance(AssetType::House, Carpet::R1xC1, {5, 0, 5}));
}

}  // namespace
}  // namespace harvale
