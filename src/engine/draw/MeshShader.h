#pragma once
/// Draws lit meshes. There is one program for each combination of what meshes and materials need, built when first
/// used.

#include "engine/draw/DrawList.h"
#include "engine/draw/ShaderProgram.h"
#include "engine/draw/ShadowMap.h"
#include "engine/draw/View.h"

namespace harvale {

class MeshShader {
public:
    /// Begins a picture of `pixels` size: sets the values that all its meshes share.
    void Begin(const View& view, Vec2 pixels, const WorldLight& light, const ShadowMap& shadows, float seconds);
    /// Call it before the next mesh when other code has drawn since the last one.
    void Resume();
    void Draw(const DrawItem& item);

    /// Sets whether each mesh is drawn into two pictures at once: one in full shade, one in full sun.
    void SetKeeping(bool isKept) { keeps = isKept; }
    /// Draws the two pictures that `SetKeeping` describes on the screen, mixed by the present shadows, with their
    /// depth.
    void Mix(GraphicsDevice& device, const Texture& shade, const Texture& sun, const Texture& depth);

private:
    struct Program {
        ShaderProgram shader;
        GLint toWorld, normalToWorld, color, glow, grey, light, texturePart, sway;
        const Material* material = nullptr;  // material whose values are set; null after `Resume`
    };
    size_t KindOf(const DrawItem& item) const;
    static Program Build(size_t kind);
    Program& Use(size_t kind);
    static void SetMaterial(Program& program, const Material& material);

    std::array<Program, 16> programs;
    ShaderProgram mixer;
    Program* current = nullptr;
    GpuBuffer frame{GpuBuffer::Kind::Uniforms};
    bool isSeenMirrored = false;
    bool keeps = false;
};

}  // namespace harvale
