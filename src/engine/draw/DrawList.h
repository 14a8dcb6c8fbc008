#pragma once
/// What a camera is to see in one frame. Keep the list, clear and fill it every frame: it then stops allocating.
///
///     list.Clear();
///     list.Add({.mesh = barn.whole.get(), .material = &plain, .toWorld = place, .castsShadow = true, .standsStill =
///     true}); renderer.Draw(list, view);

#include <span>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"

namespace harvale {

class GraphicsDevice;

/// A mesh in the world. Mesh and material must live until the list is drawn.
struct DrawItem {
    const Mesh* mesh = nullptr;
    const Material* material = nullptr;
    Mat4 toWorld{1};
    bool castsShadow = false;
    bool receivesShadow = true;
    /// Only what stands still is in a kept shadow map. Whatever moves shows a soft disc on the ground instead.
    bool standsStill = false;
    float discRadius = 0;  ///< of that disc; 0 for none
    float groundY = 0;     ///< where the disc lies
};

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

/// Draws itself flat in the world, as an interface on a sign does.
class WorldCanvas {
public:
    virtual ~WorldCanvas() = default;
    /// `canvasToClip` takes the canvas's own coordinates to the screen. Depth is tested but not written.
    virtual void DrawInWorld(GraphicsDevice& device, const Mat4& canvasToClip) = 0;
};

class DrawList {
public:
    void Clear();
    void Add(const DrawItem& item) { items.push_back(item); }
    void Add(const Billboard& billboard) { billboards.push_back(billboard); }
    void AddLine(std::span<const Vec3> points, const LineStyle& style);
    void AddCanvas(WorldCanvas& canvas, const Mat4& canvasToWorld) { canvases.push_back({&canvas, canvasToWorld}); }
    /// The texture on a square from (0, 0) to (1, 1), seen from both sides.
    void AddPicture(const Texture& texture, const Mat4& squareToWorld, Color color = {}) {
        pictures.push_back({&texture, squareToWorld, color});
    }

private:
    friend class WorldRenderer;
    friend class SpriteBatch;
    struct Line {
        size_t firstPoint, pointCount;
        LineStyle style;
    };
    struct Canvas {
        WorldCanvas* canvas;
        Mat4 toWorld;
    };
    struct Picture {
        const Texture* texture;
        Mat4 toWorld;
        Color color;
    };

    std::vector<DrawItem> items;
    std::vector<Billboard> billboards;
    std::vector<Line> lines;
    std::vector<Vec3> linePoints;
    std::vector<Canvas> canvases;
    std::vector<Picture> pictures;
};

}  // namespace harvale
