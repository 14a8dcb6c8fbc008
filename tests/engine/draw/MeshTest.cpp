#include "engine/draw/Mesh.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/Solid.h"

namespace harvale {
namespace {

Mesh MakeSolid(const SolidShape& solid, const Mat4& place = Mat4(1)) {
    Mesh mesh;
    EXPECT_TRUE(AppendSolid(mesh, solid, {}, place));
    mesh.UpdateNormals();
    return mesh;
}

/// Expects each triangle to face away from `middle`, both by the winding order of its corners and by its normals.
void ExpectLooksOutwards(const Mesh& mesh, Vec3 middle) {
    const auto& indices = mesh.Indices();
    for (size_t i = 0; i < indices.size(); i += 3) {
        const MeshVertex &a = mesh.Vertices()[indices[i]], &b = mesh.Vertices()[indices[i + 1]],
                         &c = mesh.Vertices()[indices[i + 2]];
        const Vec3 across = glm::normalize(glm::cross(b.position - a.position, c.position - a.position));
        const Vec3 out = (a.position + b.position + c.position) / 3.0F - middle;
        EXPECT_GT(glm::dot(across, out), 0);
        EXPECT_GT(glm::dot(across, UnpackNormal(c.normal)), 0.99F);
    }
}

TEST(Mesh, SolidsAreClosedAndShareTheirCorners) {
    struct {
        const char* shape;
        Vec3 size;
        size_t triangles, mostVertices;
    } const cases[] = {
        {"box", {1, 2, 3}, 12, 8},       {"prism", {1, 1, 1}, 8, 6},
        {"cylinder", {1, 1, 1}, 44, 24}, {"cylinder", {0.2F, 1, 0.2F}, 20, 12},
        {"cone", {1, 1, 1}, 16, 10},     {"cone", {0.2F, 1, 0.2F}, 8, 6},
        {"sphere", {1, 1, 1}, 80, 80},   {"sphere", {0.2F, 0.2F, 0.2F}, 20, 20},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.shape);
        const SolidShape solid{.shape = c.shape, .size = c.size, .position = {5, 0, 0}, .rotation = {20, 30, 40}};
        for (const Vec3 sides : {Vec3(1), Vec3(-1, 1, 1), Vec3(2, 0.5F, 1)}) {
            const Mesh mesh = MakeSolid(solid, glm::scale(Mat4(1), sides));
            ExpectLooksOutwards(mesh, sides * solid.position);
            EXPECT_EQ(mesh.Indices().size() / 3, c.triangles);
            EXPECT_LE(mesh.Vertices().size(), c.mostVertices);
        }
    }
    Mesh mesh;
    EXPECT_FALSE(AppendSolid(mesh, {.shape = "torus"}, {}, Mat4(1)));
}

TEST(Mesh, JoinsMirroredAndStretchedCopies) {
    const Mesh box = MakeSolid({.shape = "box"});
    Mesh joined;
    joined.Append(box, glm::scale(glm::translate(Mat4(1), Vec3(-3, 0, 0)), Vec3(-1, 4, 1)));
    ExpectLooksOutwards(joined, {-3, 0, 0});
    joined.Append(box);
    EXPECT_EQ(joined.Box(), (Bounds{{-3.5F, -2, -0.5F}, {0.5F, 2, 0.5F}}));
}

TEST(Mesh, TellsThatItChanged) {
    Mesh plane = Mesh::Plane(2, 2);
    const uint32_t before = plane.ContentId();
    for (MeshVertex& vertex : plane.EditVertices()) std::swap(vertex.position.y, vertex.position.x);
    plane.UpdateNormals();
    EXPECT_NE(plane.ContentId(), before);
    EXPECT_EQ(plane.Box().Size(), Vec3(0, 2, 2));
    EXPECT_GT(std::abs(UnpackNormal(plane.Vertices()[2].normal).x), 0.99F);
    EXPECT_NE(Mesh(plane).ContentId(), plane.ContentId());
}

}  // namespace
}  // namespace harvale
