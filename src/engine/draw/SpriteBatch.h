#pragma once
/// Flat pictures in the world: collected back to front, sent to the device together, drawn in as few runs as possible.

#include "engine/draw/DrawList.h"
#include "engine/draw/ShaderProgram.h"
#include "engine/draw/View.h"

namespace harvale {

class GraphicsDevice;

class SpriteBatch {
public:
    /// Successive sprites with the same texture and glow: they are drawn together.
    struct Run {
        const Texture* texture;
        bool isGlowing;
        size_t firstVertex, vertexCount;
    };

    SpriteBatch();

    void Begin(const View& seenFrom);
    void AddBillboard(const Billboard& billboard);
    void AddLine(std::span<const Vec3> points, const LineStyle& style);
    /// Number of runs so far; the last sprite belongs to the last run.
    size_t RunCount() const { return runs.size(); }
    /// Makes the next sprite start a new run.
    void EndRun() { isRunOpen = false; }

    void Upload();
    void Draw(GraphicsDevice& device, size_t run) const;

private:
    struct Vertex {
        Vec3 position;
        Vec2 place;
        uint32_t color;
    };
    void AddQuad(const std::array<Vec3, 4>& corners, std::array<Color, 2> colors, const Texture* texture,
                 bool isGlowing);

    ShaderProgram shader;
    GLint toClipLocation;
    VertexArray array = VertexArray::Create();
    GpuBuffer buffer{GpuBuffer::Kind::Vertices};
    Texture softCircle, white;
    View view;
    std::vector<Vertex> vertices;
    std::vector<Run> runs;
    bool isRunOpen = false;
};

}  // namespace harvale
