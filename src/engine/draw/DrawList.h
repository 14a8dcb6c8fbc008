#pragma once
/// What a camera is to see in one frame. Keep the list, clear and fill it every frame: it then stops allocating.
///
///     list.Clear();
///     list.Add({.mesh = barn.whole.get(), .material = &plain, .toWorld = place, .castsShadow = true});
///     renderer.Draw(list, view);

#include <span>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"

namespace harvale {

/// A mesh in the world. Mesh and material must live until the list is drawn.
struct DrawItem {
    const Mesh* mesh = nullptr;
    const Material* material = nullptr;
    Mat4 toWorld{1};
    bool castsShadow = false;
    bool receivesShadow = true;
    /// Set for items that don't move: their shadows are kept for the next pictures.
    bool standsStill = false;
};

struct Sphere {
    Vec3 center;
    float radius;
};
/// Bounding sphere of the item, in the world.
Sphere BoundingSphere(const DrawItem& item);

/// A picture that always faces the camera: particles, marks, clouds of dust.
struct Billboard {
    Vec3 position{0};
    Vec2 size{1};
    Color color;
    const Texture* texture = nullptr;  ///< null draws a soft circle
    float turnDegrees = 0;
    bool isGlowing = false;  ///< adds its light to what lies behind
};

/// A band of light or rope along some points; it turns its broad side to the camera.
struct LineStyle {
    float startWidth = 0.1F, endWidth = 0.1F;
    Color startColor, endColor;
};

class DrawList {
public:
    void Clear();
    void Add(const DrawItem& item) { items.push_back(item); }
    void Add(const Billboard& billboard) { billboards.push_back(billboard); }
    void AddLine(std::span<const Vec3> points, const LineStyle& style);

private:
    friend class WorldRenderer;
    struct Line {
        size_t firstPoint, pointCount;
        LineStyle style;
    };

    std::vector<DrawItem> items;
    std::vector<Billboard> billboards;
    std::vector<Line> lines;
    std::vector<Vec3> linePoints;
};

}  // namespace harvale
