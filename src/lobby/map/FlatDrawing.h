#pragma once
/// Collects coloured shapes that lie on the ground, to be seen from above like a printed map:
///
///     drawing.AddShape(field, 1, green);
///     drawing.AddDisc(tree, 0.03F, 2, darkGreen);      // covers all of layer 1
///     view->SetMesh(drawing.Take());

#include <memory>
#include <span>
#include <vector>

#include "engine/draw/Mesh.h"

namespace harvale {

class FlatDrawing {
public:
    /// Adds a convex shape, whose corners are given in order. In one layer later shapes cover earlier ones,
    /// unless the drawing has more than 1000 shapes.
    void AddShape(std::span<const Vec2> corners, int layer, Color color);
    void AddDisc(Vec2 middle, float radius, int layer, Color color);
    /// Adds a line of this width around a closed shape, with round corners.
    void AddOutline(std::span<const Vec2> corners, float width, int layer, Color color);
    /// `triangles` has three indices into `corners` for each triangle.
    void AddTriangles(std::span<const Vec2> corners, std::span<const int> triangles, int layer, Color color);

    std::shared_ptr<Mesh> Take();

private:
    uint32_t AddCorner(Vec2 place, float height, Color color);
    void AddTriangle(uint32_t a, uint32_t b, uint32_t c);
    void AddBend(Vec2 corner, Vec2 asideBefore, Vec2 asideAfter, float height, Color color);
    float NextHeight(int layer);

    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> indices;
    int shapeCount = 0;
};

}  // namespace harvale
