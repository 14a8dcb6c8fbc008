// The land is flat where the player builds, and plants and paths keep out of each other's way.

#include <gtest/gtest.h>

#include <fstream>
#include <set>

#include "engine/draw/ModelLibrary.h"
#include "farm/scenery/LandMeshes.h"
#include "farm/scenery/Plants.h"

namespace harvale {
namespace {

LandscapePlan SmallFarm() {
    LandscapePlan plan{.seed = 3, .reach = 60, .hills = 10};
    plan.meadows = {{{0, 0}, 20}, {{30, 0}, 15}};
    plan.paths = {{2, {{-10, 0}, {0, 1}, {10, 0}}}};
    plan.lakes = {{{{-5, 8}, {5, 8}, {5, 14}, {-5, 14}}, 2}};
    return plan;
}

size_t Corners(const std::vector<std::shared_ptr<Mesh>>& pieces) {
    size_t corners = 0;
    for (const auto& piece : pieces) corners += piece->Indices().size();
    return corners;
}

TEST(LandscapeTest, MeadowsAreFlatAndHillsRiseBeyondThem) {
    const Landscape land(SmallFarm());
    float highest = 0;
    for (float x = -80; x <= 100; x += 2) {
        for (float z = -80; z <= 80; z += 2) {
            const float height = land.HeightAt({x, z});
            if (land.BeyondMeadows({x, z}) <= 0) EXPECT_EQ(height, 0) << x << ", " << z;
            highest = std::max(highest, height);
        }
    }
    EXPECT_GT(highest, 3);
    EXPECT_LE(highest, 11);
}

TEST(LandscapeTest, GrassEndsAtPathsAndShores) {
    const Landscape land(SmallFarm());
    EXPECT_TRUE(land.IsGrass({0, -5}, 0.5F));
    EXPECT_FALSE(land.IsGrass({0, 1.5F}, 0.5F)) << "on the path";
    EXPECT_FALSE(land.IsGrass({0, 11}, 0.5F)) << "in the lake";
    EXPECT_FALSE(land.IsGrass({0, 6.5F}, 0.5F)) << "on the beach";
}

TEST(LandscapeTest, EveryFaceOfTheLandLooksUpAndNoneIsMissing) {
    const Landscape land(SmallFarm());
    FacetedMesh faces;
    AddGrass(faces, land);
    const auto pieces = faces.TakePieces();
    double area = 0;
    for (const auto& piece : pieces) {
        const auto& indices = piece->Indices();
        for (size_t i = 0; i < indices.size(); i += 3) {
            const auto corner = [&](size_t c) { return piece->Vertices()[indices[i + c]].position; };
            const float up = glm::cross(corner(1) - corner(0), corner(2) - corner(0)).y;
            ASSERT_GT(up, 0);
            area += up / 2;
        }
    }
    // The land's edge is a jagged polygon. Its area lies between that of the full circle and that of a circle one
    // triangle smaller.
    const double radius = land.Radius() + land.Plan().reach;
    EXPECT_LT(area, 3.1416 * radius * radius);
    EXPECT_GT(area, 3.1416 * (radius - 14) * (radius - 14));
}

TEST(LandscapeTest, PlantsKeepOffPathsAndGoWhereSomethingIsBuilt) {
    LandscapePlan plan = SmallFarm();
    plan.scattered = {{.models = {"flower"}, .count = 200, .from = -100, .to = 0}};
    const Landscape land(plan);
    ModelLibrary models(R"({"flower": {"solids": [{"shape": "box", "size": [0.2, 0.4, 0.2], "colour": "rose"}]}})");
    Plants plants(land, [&](std::string_view name) { return models.Find(name); });
    const size_t all = Corners(plants.Pieces());
    EXPECT_EQ(all, 200 * models.Find("flower")->whole->Indices().size());
    for (const auto& piece : plants.Pieces()) {
        for (const MeshVertex& corner : piece->Vertices()) {
            EXPECT_TRUE(land.IsGrass({corner.position.x, corner.position.z}, 0));
        }
    }

    Bounds field;
    field.Add({-20, 0, -20});
    field.Add({0, 1, 20});
    plants.Clear(field);
    int left = 0, gone = 0;
    for (const auto& piece : plants.Pieces()) {
        for (const uint32_t index : piece->Indices()) {
            if (index == 0) continue;
            const float x = piece->Vertices()[index].position.x;
            (x < -0.2F ? gone : left) += 1;
        }
    }
    EXPECT_EQ(gone, 0);
    EXPECT_GT(left, 0);
}

JsonValue ReadScene(const std::string& name) {
    std::ifstream file("scenes/farm/" + name + ".json");
    return JsonValue::Parse(std::string(std::istreambuf_iterator<char>(file), {})).value_or(JsonValue());
}

TEST(LandscapeTest, NothingCanBePutOnARoadOrIntoTheLakeAndEachPlaceIsOfOneGrid) {
    const Landscape land(DecodeFull<LandscapePlan>(ReadScene("Land")["Ground"]["land"]).value());
    const JsonValue grids = ReadScene("Grids");
    ASSERT_FALSE(grids["children"].Items().empty());
    std::set<std::pair<int, int>> cells;
    for (const JsonValue& grid : grids["children"].Items()) {
        const auto& middle = grid["position"].Items();
        const auto& size = grid["Grid"]["size"].Items();
        for (double x = 0.5; x < size[0].AsNumber(); ++x) {
            for (double z = 0.5; z < size[1].AsNumber(); ++z) {
                const Vec2 cell(middle[0].AsNumber() + x - size[0].AsNumber() / 2,
                                middle[2].AsNumber() + z - size[1].AsNumber() / 2);
                EXPECT_TRUE(land.IsGrass(cell, 0.4F)) << grid["name"].Text() << " " << cell.x << ", " << cell.y;
                EXPECT_TRUE(cells.emplace(int(std::floor(cell.x)), int(std::floor(cell.y))).second)
                    << grid["name"].Text() << " " << cell.x << ", " << cell.y;
            }
        }
    }
}

}  // namespace
}  // namespace harvale
